#pragma once
#include <string>
#include <vector>

/// What was wrong with data from outside. Everything else has been read, and the caller decides whether to use it.
class [[nodiscard]] Findings {
 public:
  void Add(std::string finding);
  void Add(Findings others);
  bool Empty() const { return m_list.empty(); }
  size_t Count() const { return m_count; }
  /// The first findings. There is a limit, or a wrong file could fill the memory.
  const std::vector<std::string>& List() const { return m_list; }
  /// All of them in one line.
  std::string Text() const;
  /// For callers that can't use data with mistakes.
  void ThrowIfAny() const;

 private:
  std::vector<std::string> m_list;
  size_t m_count = 0;
};
