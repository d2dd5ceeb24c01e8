#pragma once
#include <string>
#include <vector>

/// How long the frames took while each command of a script ran.
class FrameTimes {
 public:
  /// Call this at the end of each frame, from the first picture on. `now` is in seconds since the program's start.
  void Note(double now, const std::string& command);
  bool HasBegun() const { return !m_rows.empty(); }
  /// A line for each command, and one for the time before the first picture.
  std::string Text() const;

 private:
  static constexpr double tooLong = 0.05;
  struct Row {
    std::string command;
    double longest = 0;
    int tooLong = 0;
    double end = 0;
  };
  std::vector<Row> m_rows;
  double m_first = 0, m_last = 0;
};
