#pragma once
#include <string>
#include <vector>

/// What didn't fit while data from outside was read. Each finding costs only what it names; the caller decides
/// whether the rest may be used.
class [[nodiscard]] Findings {
 public:
  void Add(std::string finding);
  void Add(Findings others);
  bool Empty() const { return m_list.empty(); }
  size_t Count() const { return m_count; }
  /// The first ones; a file that fits nowhere doesn't fill the memory.
  const std::vector<std::string>& List() const { return m_list; }
  /// All of them in one line.
  std::string Text() const;
  /// For callers that take all or nothing.
  void ThrowIfAny() const;

 private:
  std::vector<std::string> m_list;
  size_t m_count = 0;
};
