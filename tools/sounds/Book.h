#pragma once
#include "tools/sounds/Score.h"

/// The voices and sounds of some files. Mistakes are written as "file:line: text".
struct Book {
  std::vector<Voice> voices;
  std::vector<Piece> pieces;
  std::vector<std::string> mistakes;

  /// Reads a text. `file` is its name in mistakes.
  void Read(std::string_view text, const std::string& file);
};
