#pragma once
// Each text that players see has a key. docs/texts.md describes the files with the texts.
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
  std::string LanguageDisplayName;  // in its own language
  std::string LanguageIsoCode;      // such as "EN"
  std::string LocalizationFiles;    // the beginning of the addresses of its text files
  DESCRIBE(LocalizedLanguageDef, Nothing, FIELDS(LanguageDisplayName, LanguageIsoCode, LocalizationFiles))
};

/// A file with texts.
struct TextFile {
  std::string name;
  std::string text;
};

struct LocalizationItem {
  std::string key, value;
  bool operator==(const LocalizationItem&) const = default;
};
/// Reads a line like "key,text". Both may have quotes, and \n is a line break. The key is empty if there is no comma.
LocalizationItem SplitTextLine(std::string_view line);

class LocalizationManager {
 public:
  static LocalizationManager& Instance();

  /// Loads the texts in the language that the player has chosen, or else in the device's, or else in English. False if there are
  /// no languages.
  Task<bool> LoadLocalizationAssets();
  /// Adds the texts of a file. If a key comes twice, the first text counts.
  void LoadLocalizedText(const TextFile& file);

  const std::vector<Asset<LocalizedLanguageDef>>& LanguageDefs() const { return m_languageDefs; }
  /// The language whose texts are loaded.
  const Asset<LocalizedLanguageDef>& CurLanguage() const { return m_curLanguage; }
  /// Stores the player's choice. The texts change when the game starts again.
  void SetLanguage(const std::string& language);
  Signal<std::string> OnLanguageChanged;

  /// If there is no such key, it gives a text that says so.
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

/// Writes the numbers in a text as the player's language does: "1.5 s" becomes "1,5 s" in German.
std::string WithLocalDecimals(std::string text);

/// Gives the text for a key in the player's language.
inline std::string GetLocalizedValue(std::string_view key) { return LocalizationManager::Instance().GetLocalizedValue(key); }
/// Like GetLocalizedValue(), but replaces {0}, {1} and so on with the arguments.
template <class... T> std::string GetLocalizedValueFormat(std::string_view key, const T&... args) {
  std::array<FormatValue, sizeof...(T)> values{FormatValue(args)...};
  return LocalizationManager::Instance().GetLocalizedValueFormat(key, values);
}
