#pragma once
#include "tools/sounds/Score.h"

/// The voices and sounds of some files, and what is wrong with them, as "file:line: text".
struct Book {
  std::vector<Voice> voices;
  std::vector<Piece> pieces;
  std::vector<std::string> mistakes;

  /// Adds what a text says; `file` is its name for the mistakes.
  void Read(std::string_view text, const std::string& file);
};
