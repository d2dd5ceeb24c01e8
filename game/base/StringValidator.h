#pragma once
#include <string>

/// Keeps names that players type to letters, digits and spaces.
struct StringValidator {
  static std::string RemoveEmojisAndInvalidCharacters(const std::string& oldString);
  /// Upper and lower case letters, digits, letters that are numbers, and spaces.
  static bool IsValidCategory(int unicodeCategory);
};
