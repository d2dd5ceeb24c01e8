#pragma once
#include <string>
#include <string_view>

/// Gives texts by their keys. Tests replace it to have other texts than the game's.
class ILocalizationManager {
 public:
  virtual ~ILocalizationManager() = default;
  /// Gives the text of a key, or a text which says that there is none. If `forcedLanguage` is given, the game changes to it at
  /// the next start.
  virtual std::string GetLocalizedValue(std::string_view key, const std::string& forcedLanguage = {}) = 0;
};
