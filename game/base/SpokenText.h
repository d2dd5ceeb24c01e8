#pragma once
#include <string_view>

/// A character's voice while its words appear: soft syllables with the text's vowels, no language of their own. A question goes
/// up.
class SpokenText {
 public:
  /// Each frame, or with each letter: how much of the text is to be seen, from 0 to 1.
  void Show(std::string_view text, float share);

 private:
  size_t m_place = 0;     // up to here it has been said
  double m_nextTime = 0;  // when the mouth is free again
};
