#include "engine/ui/driver/FrameTimes.h"

#include <algorithm>
#include <fmt/format.h>

void FrameTimes::Note(double now, const std::string& command) {
  double took = now - m_last;
  m_last = now;
  if (m_rows.empty() || m_rows.back().command != command) m_rows.push_back({command});
  Row& row = m_rows.back();
  row.end = now;
  if (m_first == 0) {
    m_first = now;
    return;
  }
  row.longest = std::max(row.longest, took);
  row.tooLong += took > tooLong;
}

std::string FrameTimes::Text() const {
  std::string text = fmt::format("first picture after {:.0f} ms\n  done at   longest frame\n", m_first * 1000);
  for (const Row& row : m_rows) {
    std::string others = row.tooLong > 1 ? fmt::format(", {} over {:.0f} ms", row.tooLong, tooLong * 1000) : "";
    text += fmt::format("{:6.0f} ms  {:6.0f} ms  {}{}\n", row.end * 1000, row.longest * 1000, row.command, others);
  }
  return text;
}
