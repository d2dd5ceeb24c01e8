#pragma once
#include <string>

/// Removes everything but letters, digits and spaces from names that players type.
struct StringValidator {
  static std::string RemoveEmojisAndInvalidCharacters(const std::string& oldString);
  /// Whether a Unicode category is allowed: upper and lower case letters, digits, letters that are numbers, and spaces.
  static bool IsValidCategory(int unicodeCategory);
};
