#include "game/base/GameConfig.h"

#include <algorithm>

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/device/Prefs.h"
#include "game/base/DataKeys.h"
#include "game/base/GameReset.h"

#define VH_DEFINE_SETTING(type, name, value, ...) type GameConfig::name = value;
GAME_SETTINGS(VH_DEFINE_SETTING)
#undef VH_DEFINE_SETTING

std::shared_ptr<const AdChestPeriodicQueueConfiguration> GameConfig::AdChestQueueConfiguration;
Signal<> GameConfig::UserConfigLoadedToPlayerPrefsEvent;

namespace {
/// Remote values may have the wrong JSON type: numbers and booleans may also be texts.
std::string SetFrom(const Json& json, std::string& out) {
  out = json.AsText();
  return {};
}
std::string SetFrom(const Json& json, bool& out) {
  std::optional<bool> value = json.AsBool();
  if (!value) return "expected true or false, not " + json.AsText();
  out = *value;
  return {};
}
template <class T>
requires std::is_arithmetic_v<T> std::string SetFrom(const Json& json, T& out) {
  std::optional<T> value = json.IsText() ? ParseNumber<T>(*json.text()) : std::nullopt;
  if (std::optional<double> number = json.AsNumber(); !value && number && double(T(Saturate<T>(*number))) == *number)
    value = T(*number);
  if constexpr (std::is_floating_point_v<T>)
    if (std::optional<double> number = json.AsNumber()) value = T(*number);
  if (!value) return "expected a number, not " + json.AsText();
  out = *value;
  return {};
}
template <class T> std::string SetFrom(const Json& json, T& out) {
  ParsedJson parsed = json.IsText() ? ParseJson(*json.text()) : ParsedJson{json, {}};
  if (!parsed) return parsed.failure;
  T value{};
  Findings wrong = ReadJson(parsed.json, value);
  if (!wrong.Empty()) return wrong.Text();
  out = std::move(value);
  return {};
}

void WritePreference(const Json& config, const char* key) { Prefs().Set(key, ToLower(config[key].AsText()) == "true" ? 1 : 0); }
}  // namespace

const std::vector<SettingRow>& SettingRows() {
#define VH_SETTING_ROW(type, name, value, key, meaning) \
  {#name, #value, key, meaning, [](const Json& json) { return SetFrom(json, GameConfig::name); }},
  static const std::vector<SettingRow> rows{GAME_SETTINGS(VH_SETTING_ROW)};
#undef VH_SETTING_ROW
  return rows;
}

void GameConfig::Reset() {
#define VH_RESET_SETTING(type, name, value, ...) \
  {                                              \
    type fresh = value;                          \
    name = std::move(fresh);                     \
  }
  GAME_SETTINGS(VH_RESET_SETTING)
#undef VH_RESET_SETTING
  AdChestQueueConfiguration = nullptr;
  UserConfigLoadedToPlayerPrefsEvent.DisconnectAll();
}

static const ForgetOnReset forgetGameConfig(&GameConfig::Reset);

std::string GameConfig::Set(std::string_view assignment) {
  size_t equals = assignment.find('=');
  std::string_view name = assignment.substr(0, equals);
  auto row = std::ranges::find(SettingRows(), name, &SettingRow::name);
  if (row == SettingRows().end() || equals == assignment.npos) return "no setting " + std::string(assignment);
  std::string mistake = row->set(Json(assignment.substr(equals + 1)));
  return mistake.empty() ? mistake : std::string(name) + ": " + mistake;
}

std::string GameConfig::Help() {
  std::string help;
  for (const SettingRow& row : SettingRows())
    help += std::string(row.name) + "=" + std::string(row.defaultText) + "\n    " + std::string(row.meaning) + "\n";
  return help;
}

void GameConfig::LoadUserConfigToPlayerPrefs(const Json& userConfig) {
  for (const char* key : {SHOW_REPORT_BUTTON_KEY, ENABLE_REPORT_METRICS_KEY, ENABLE_LOG_FILE_KEY})
    WritePreference(userConfig, key);
  const Json& level = userConfig[MIN_LOG_LEVEL_KEY];
  Prefs().Set(MIN_LOG_LEVEL_KEY, level.IsNull() ? LOG_FILTER_TYPE : level.AsText());
  ENABLE_CONSOLE = ToLower(userConfig[ENABLE_CONSOLE_KEY].AsText()) == "true" ? 1 : 0;
  UserConfigLoadedToPlayerPrefsEvent();
}
