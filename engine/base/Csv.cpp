/*
 * Walks through a table line by line, with the column names taken from the first. The rows are cut
 * from a view, so the text must outlive the CsvRows.
 */
#include "engine/base/Csv.h"

CsvRows::CsvRows(std::string_view text) : m_rest(text) {
  if (text.starts_with("\xEF\xBB\xBF")) m_rest.remove_prefix(3);  // some editors begin a file with this mark
  // The header counts as row 1, so the first line of data is row 2.
  std::string header = ReadLine();
  std::erase(header, '\r');
  for (std::string_view name : Split(header, ',')) m_names.emplace_back(name);
}

std::string CsvRows::ReadLine() {
  size_t end = m_rest.find('\n');
  std::string line(m_rest.substr(0, end));
  m_atEnd = end == m_rest.npos;
  m_rest.remove_prefix(m_atEnd ? m_rest.size() : end + 1);
  m_line++;
  return line;
}

bool CsvRows::Next(std::vector<std::string>& cells, Findings& findings) {
  while (!m_atEnd) {
    std::string line = ReadLine();
    if (line.empty() || line[0] == ',') continue;
    std::erase(line, '\r');
    cells.clear();
    for (std::string_view cell : Split(line, ',')) cells.emplace_back(cell);
    if (cells.size() > m_names.size()) {
      findings.Add(Place() + ": more cells than columns");
      // ReadCsv uses a cell's index to find its column, so there must not be more cells than
      // names.
      cells.resize(m_names.size());
    }
    return true;
  }
  return false;
}
