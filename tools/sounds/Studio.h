#pragma once
#include <map>

#include "tools/sounds/Score.h"

/// Plays pieces and brings them to their level.
class Studio {
 public:
  explicit Studio(std::vector<Voice> voices) : m_voices(std::move(voices)) {}

  /// `loop` is the finished piece that this one leads into, if any.
  Samples Make(const Piece& piece, const Samples* loop);

 private:
  const Voice& Find(const Piece& piece, const std::string& name) const;
  std::vector<Voice> m_voices;
  std::map<std::string, float> m_gains;  // of finished pieces
};

/// Of the loudest tenth of a second, in dB; low tones count less, as for the ear.
float Loudness(const Samples& samples);
