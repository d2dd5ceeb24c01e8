#pragma once
#include <string>
#include <string_view>

/// The texts of keys, for classes that are tried with other texts than the game's.
class ILocalizationManager {
 public:
  virtual ~ILocalizationManager() = default;
  /// For a key without text a text that says so. Another language is chosen first, if one is named; its texts come with the
  /// next start.
  virtual std::string GetLocalizedValue(std::string_view key, const std::string& forcedLanguage = {}) = 0;
};
