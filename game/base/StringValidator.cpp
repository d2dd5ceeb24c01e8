#include "game/base/StringValidator.h"

#include <unicode/uchar.h>

#include "engine/base/Text.h"

std::string StringValidator::RemoveEmojisAndInvalidCharacters(const std::string& oldString) {
  std::u32string text = ToUtf32(oldString);
  // Categories are counted from 0 for upper case letters; the library's own begin with "unassigned".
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
