/*
 * Keeps mistakes up to a limit but counts all of them, so that the text can tell how many it
 * leaves out.
 */
#include "engine/base/Findings.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr size_t keptFindings = 1000, toldFindings = 50;
}

void Findings::Add(std::string finding) {
  if (m_count++ < keptFindings) m_list.push_back(std::move(finding));
}

void Findings::Add(Findings others) {
  // Findings that the others dropped exist only as a number, so they are added to the count after
  // the kept ones.
  size_t notKept = others.m_count - others.m_list.size();
  for (std::string& finding : others.m_list) Add(std::move(finding));
  m_count += notKept;
}

std::string Findings::Text() const {
  std::string text;
  size_t told = std::min(m_list.size(), toldFindings);
  for (size_t i = 0; i < told; i++) text += (i == 0 ? "" : "; ") + m_list[i];
  if (m_count > told) text += "; and " + std::to_string(m_count - told) + " more";
  return text;
}

void Findings::ThrowIfAny() const {
  if (!Empty()) throw std::runtime_error(Text());
}
