#pragma once
// Every text that a player sees has a key. Files of texts: see docs/texts.md.
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Signal.h"
#include "engine/base/Task.h"

struct LocalizedLanguageDef {
  std::string LanguageDisplayName;  // in the language itself
  std::string LanguageIsoCode;      // "EN"
  std::string LocalizationFiles;    // what the addresses of its text files begin with
  DESCRIBE(LocalizedLanguageDef, Nothing, FIELDS(LanguageDisplayName, LanguageIsoCode, LocalizationFiles))
};

/// One file of texts.
struct TextFile {
  std::string name;
  std::string text;
};

struct LocalizationItem {
  std::string key, value;
  bool operator==(const LocalizationItem&) const = default;
};
/// "key,text"; quotes around either are optional, \n is a line break. An empty key for a line without a comma.
LocalizationItem SplitTextLine(std::string_view line);

class LocalizationManager {
 public:
  static LocalizationManager& Instance();

  /// Finds the languages, and loads the texts of the player's: the chosen one, else the device's, else English. False when
  /// there are no languages.
  Task<bool> LoadLocalizationAssets();
  /// Adds the texts of one file. Of two with one key the first counts.
  void LoadLocalizedText(const TextFile& file);

  const std::vector<Asset<LocalizedLanguageDef>>& LanguageDefs() const { return m_languageDefs; }
  /// The one whose texts are loaded.
  const Asset<LocalizedLanguageDef>& CurLanguage() const { return m_curLanguage; }
  /// Keeps the choice. The texts change with the next start of the game.
  void SetLanguage(const std::string& language);
  Signal<std::string> OnLanguageChanged;

  /// For a key without text a text that says so.
  std::string GetLocalizedValue(std::string_view key) const;
  bool HasLocalizedValue(std::string_view key) const { return m_localizedText.contains(key); }
  std::string GetLocalizedValueFormat(std::string_view key, std::span<const FormatValue> values) const;

 private:
  Task<> InitializeLocalizedValues();

  std::vector<Asset<LocalizedLanguageDef>> m_languageDefs;
  Asset<LocalizedLanguageDef> m_curLanguage;
  std::string m_currentLanguageCode;
  std::map<std::string, std::string, std::less<>> m_localizedText;
};

/// A text with numbers, as the player's language writes them: "1.5 s" is "1,5 s" in German.
std::string WithLocalDecimals(std::string text);

/// The text of a key in the player's language.
inline std::string GetLocalizedValue(std::string_view key) { return LocalizationManager::Instance().GetLocalizedValue(key); }
/// The same with its holes {0}, {1} … filled.
template <class... T> std::string GetLocalizedValueFormat(std::string_view key, const T&... args) {
  std::array<FormatValue, sizeof...(T)> values{FormatValue(args)...};
  return LocalizationManager::Instance().GetLocalizedValueFormat(key, values);
}
