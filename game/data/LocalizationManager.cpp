#include "game/data/LocalizationManager.h"

#include <unicode/dcfmtsym.h>
#include <unicode/locid.h>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "engine/render/text/Fonts.h"

namespace {
constexpr const char* languageKey = "UI_Language";
constexpr const char* fallbackCode = "EN";
}  // namespace

LocalizationManager& LocalizationManager::Instance() {
  static LocalizationManager manager;
  return manager;
}

LocalizationItem SplitTextLine(std::string_view line) {
  size_t comma = line.find(',');
  if (comma == line.npos) return {};
  auto trimText = [](std::string_view text, std::string_view part) {
    while (text.starts_with(part)) text.remove_prefix(part.size());
    while (text.ends_with(part)) text.remove_suffix(part.size());
    return text;
  };
  std::string_view value = line.substr(comma + 1);
  for (std::string_view part : {",", "\"", "”", "„"}) value = trimText(value, part);
  return {std::string(trimText(line.substr(0, comma), "\"")), Replace(std::string(value), "\\n", "\n")};
}

Task<bool> LocalizationManager::LoadLocalizationAssets() {
  m_languageDefs = co_await Assets().LoadAll<LocalizedLanguageDef>("Localization");
  if (m_languageDefs.empty()) {
    LogError("LoadLocalizationAssets error: there are no languages");
    co_return false;
  }
  m_currentLanguageCode = Prefs().GetText(languageKey);
  if (m_currentLanguageCode.empty()) m_currentLanguageCode = App().language;
  co_await InitializeLocalizedValues();
  co_return true;
}

namespace {
const Asset<LocalizedLanguageDef>* FindLanguage(const std::vector<Asset<LocalizedLanguageDef>>& languages,
                                                std::string_view code) {
  for (auto& language : languages)
    if (Iequals(language->LanguageIsoCode, code)) return &language;
  return nullptr;
}

/// Sets the language of dates. If it is the device's own, the customs of the device's country are kept, too.
void SpeakAlsoInDates(const std::string& code) {
  UErrorCode error = U_ZERO_ERROR;
  icu::Locale::setDefault(icu::Locale(Iequals(code, App().language) ? App().culture.c_str() : code.c_str()), error);
}
}  // namespace

Task<> LocalizationManager::InitializeLocalizedValues() {
  const Asset<LocalizedLanguageDef>* language = FindLanguage(m_languageDefs, m_currentLanguageCode);
  if (!language) LogInfo("Language not found for code: ({})", m_currentLanguageCode);
  if (!language) language = FindLanguage(m_languageDefs, fallbackCode);
  m_curLanguage = language ? *language : m_languageDefs.front();
  SpeakAlsoInDates(m_curLanguage->LanguageIsoCode);
  SetTextLanguage(ToLower(m_curLanguage->LanguageIsoCode));

  std::vector<Asset<TextFile>> files;
  std::vector<Task<>> loading;
  for (const CatalogueEntry* entry : Assets().catalogue.Below(m_curLanguage->LocalizationFiles, {"csv"}))
    loading.push_back(files.emplace_back(Assets().Load<TextFile>(entry->address)).Loaded());
  co_await All(loading);
  m_localizedText.clear();  // the old texts stay until now, as the screens need them
  for (const Asset<TextFile>& file : files) {
    if (file)
      LoadLocalizedText(*file);
    else
      LogError("{}: {}", file.address(), file.failure());
  }
}

void LocalizationManager::LoadLocalizedText(const TextFile& file) {
  int number = 0;
  for (std::string_view line : Split(file.text, '\n')) {
    number++;
    line = Trim(line, "\r");
    if (line.empty()) continue;
    LocalizationItem item = SplitTextLine(line);
    if (item.key.empty() || !m_localizedText.emplace(item.key, Trim(item.value, ",")).second)
      LogError("Please remove duplicated key: {} in file \"{}\" [{}] (line: {})", item.key, file.name, m_currentLanguageCode,
               number);
  }
}

void LocalizationManager::SetLanguage(const std::string& language) {
  if (language.empty() || Iequals(language, m_currentLanguageCode)) return;
  Prefs().Set(languageKey, language);
  m_currentLanguageCode = language;
  OnLanguageChanged(language);
}

std::string LocalizationManager::GetLocalizedValue(std::string_view key) const {
  auto found = m_localizedText.find(key);
  return found == m_localizedText.end() ? fmt::format("! {} - Localized text not found", key) : found->second;
}

std::string LocalizationManager::GetLocalizedValueFormat(std::string_view key, std::span<const FormatValue> values) const {
  std::string failure;
  std::string text = FormatValues(GetLocalizedValue(key), values, &failure);
  return failure.empty() ? text : "FORMAT_ERROR: " + std::string(key);
}

std::string WithLocalDecimals(std::string text) {
  UErrorCode error = U_ZERO_ERROR;
  std::string mark;
  icu::DecimalFormatSymbols(error).getSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol).toUTF8String(mark);
  auto isDigit = [&](size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
  for (size_t i = 1; i < text.size(); i++)
    if (text[i] == '.' && isDigit(i - 1) && isDigit(i + 1)) text.replace(i, 1, mark);
  return text;
}
