#pragma once
#include <map>

#include "tools/sounds/Score.h"

/// Plays pieces, and gives them the right volume.
class Studio {
 public:
  explicit Studio(std::vector<Voice> voices) : m_voices(std::move(voices)) {}

  /// `loop` is the finished piece that follows this one. It may be null.
  Samples Make(const Piece& piece, const Samples* loop);

 private:
  const Voice& Find(const Piece& piece, const std::string& name) const;
  std::vector<Voice> m_voices;
  std::map<std::string, float> m_gains;  // by how much finished pieces were made louder
};

/// The volume of the loudest tenth of a second, in dB. Low tones count less, as the ear hardly hears them.
float Loudness(const Samples& samples);
