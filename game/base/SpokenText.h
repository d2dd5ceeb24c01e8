#pragma once
#include <string_view>

/// Lets a character speak while its words appear: in soft syllables with the text's vowels, but in no real language. At the end
/// of a question the pitch rises.
class SpokenText {
 public:
  /// Call this in each frame or for each letter, with the share of the text that is visible, from 0 to 1.
  void Show(std::string_view text, float share);

 private:
  size_t m_place = 0;     // the part of the text before this index has been spoken
  double m_nextTime = 0;  // the game's time from which the next syllable may be played
};
