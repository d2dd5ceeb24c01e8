#include "game/base/StringValidator.h"

#include <unicode/uchar.h>

#include "engine/base/Text.h"

std::string StringValidator::RemoveEmojisAndInvalidCharacters(const std::string& oldString) {
  std::u32string text = ToUtf32(oldString);
  // IsValidCategory() counts the categories from 0 for upper case letters. In the library 0 is "unassigned", so its numbers are
  // one higher.
  std::erase_if(text, [](char32_t letter) { return letter > 0xFFFF || !IsValidCategory(u_charType(UChar32(letter)) - 1); });
  return FromUtf32(text);
}

bool StringValidator::IsValidCategory(int unicodeCategory) {
  switch (unicodeCategory) {
    case 0:
    case 1:
    case 8:
    case 9:
    case 11: return true;
    default: return false;
  }
}
