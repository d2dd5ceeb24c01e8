#include "game/base/SpokenText.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/base/AudioManager.h"

namespace {
constexpr std::string_view vowels = "aeiouAEIOU", sentenceEnds = ".!?";

/// Letters outside the English alphabet also get one of the five vowels, each always the same.
const char* SyllableOf(char letter) {
  static constexpr const char* syllables[] = {"GuideA", "GuideE", "GuideI", "GuideO", "GuideU"};
  size_t vowel = vowels.find(letter);
  return syllables[(vowel == vowels.npos ? size_t(static_cast<unsigned char>(letter)) : vowel) % 5];
}
bool IsSpoken(char letter) { return vowels.find(letter) != vowels.npos || static_cast<unsigned char>(letter) >= 0xc0; }
}  // namespace

void SpokenText::Show(std::string_view text, float share) {
  constexpr double syllableSeconds = 0.095;
  constexpr size_t questionsEnd = 12;  // in a question's last 12 letters the pitch is higher
  size_t shown = size_t(std::clamp(share, 0.f, 1.f) * float(text.size()));
  if (shown < m_place) m_place = 0, m_nextTime = 0;  // it is another text
  if (shown <= m_place || Time().game < m_nextTime) return;
  auto letter = std::ranges::find_if(text.substr(m_place, shown - m_place), IsSpoken);
  size_t place = size_t(letter - text.begin());
  m_place = shown;
  if (place >= shown) return;
  size_t end = std::min(text.find_first_of(sentenceEnds, place), text.size() - 1);
  bool goesUp = text[end] == '?' && end - place < questionsEnd;
  AudioManager::Instance().Play(SyllableOf(text[place]), nullptr, 1, Random().Float(0.95f, 1.06f) * (goesUp ? 1.2f : 1.f));
  m_nextTime = Time().game + syllableSeconds;
}
