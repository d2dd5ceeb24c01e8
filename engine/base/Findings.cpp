#include "engine/base/Findings.h"

#include <stdexcept>

namespace {
constexpr size_t keptFindings = 50;
}

void Findings::Add(std::string finding) {
  if (m_count++ < keptFindings) m_list.push_back(std::move(finding));
}

void Findings::Add(Findings others) {
  size_t notKept = others.m_count - others.m_list.size();
  for (std::string& finding : others.m_list) Add(std::move(finding));
  m_count += notKept;
}

std::string Findings::Text() const {
  std::string text;
  for (const std::string& finding : m_list) text += (text.empty() ? "" : "; ") + finding;
  if (m_count > m_list.size()) text += "; and " + std::to_string(m_count - m_list.size()) + " more";
  return text;
}

void Findings::ThrowIfAny() const {
  if (!Empty()) throw std::runtime_error(Text());
}
