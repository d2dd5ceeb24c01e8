#pragma once
#include <algorithm>
#include <vector>

/// Computes where the lines of a long list are. A line is a single cell, or a row of a grid. Distances are measured from the
/// list's start, so this doesn't depend on the direction in which the list runs.
class CellLine {
 public:
  struct Room {
    float before = 0, between = 0, after = 0;
  };
  /// Computes all places. `sizeOf(line)` gives the size of each line.
  template <class F> void Measure(int count, const Room& room, F&& sizeOf) {
    m_between = room.between;
    m_starts.resize(size_t(count) + 1);
    double place = room.before;
    for (int line = 0; line < count; line++) {
      m_starts[size_t(line)] = float(place);
      place += double(sizeOf(line)) + room.between;
    }
    m_starts.back() = float(place);
    m_length = float(place) + room.after - (count > 0 ? room.between : 0);
  }

  int count() const { return int(m_starts.size()) - 1; }
  float length() const { return m_length; }
  /// Where a line begins. The line after the last one is allowed, too.
  float Start(int line) const { return m_starts[size_t(line)]; }

  struct Span {
    int first, end;  // the last one isn't included
  };
  /// Gives the lines that are at least partly between these two places.
  Span Between(float from, float to) const {
    auto before = [&](float place) {
      return int(std::upper_bound(m_starts.begin(), m_starts.end() - 1, place) - m_starts.begin());
    };
    int first = std::max(0, before(from) - 1);
    if (first < count() && Start(first + 1) - m_between <= from) first++;
    return {first, std::max(first, before(to))};
  }

 private:
  std::vector<float> m_starts{0};
  float m_between = 0;
  float m_length = 0;
};
