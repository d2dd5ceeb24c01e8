#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Signal.h"
#include "game/base/GameSettings.h"

struct AdChestPeriodicQueueConfiguration;

/// A region whose servers the client may measure, to find the fastest.
struct RegionDef {
  std::string RegionCode;
  std::string Host;
  int Port = 0;
  DESCRIBE(RegionDef, Nothing, FIELDS(RegionCode, Host, Port))
};

struct ShowRateUsPopupCriteriaData {
  std::string CriteriaName;
  Json args;  // the criterion gets this as a JSON text
  DESCRIBE(ShowRateUsPopupCriteriaData, Nothing, FIELDS(CriteriaName, args))
};

struct ShowRatePopupConfig {
  std::string PopUpToShow;  // "Custom" for the game's own window, otherwise the store's
  std::vector<ShowRateUsPopupCriteriaData> CriteriaData;
  DESCRIBE(ShowRatePopupConfig, Nothing, FIELDS(PopUpToShow, CriteriaData))
};

/// The client's settings, which everybody reads and writes directly, as in GameConfig::BATTLE_TIMER. They begin with the defaults
/// of GameSettings.h.
struct GameConfig {
#define VH_DECLARE_SETTING(type, name, ...) static type name;
  GAME_SETTINGS(VH_DECLARE_SETTING)
#undef VH_DECLARE_SETTING
  /// Comes with the remote configuration; null until then.
  static std::shared_ptr<const AdChestPeriodicQueueConfiguration> AdChestQueueConfiguration;
  static constexpr int MAX_TEAM_COST = 500;

  /// Sets all settings back to their defaults, for tests.
  static void Reset();
  /// Sets a setting by the command line's "NAME=VALUE". Gives an error message, or an empty text.
  static std::string Set(std::string_view assignment);
  /// Lists each setting's name, default and meaning for the command line's help.
  static std::string Help();

  /// Copies the player's configuration from the backend to the preferences and to ENABLE_CONSOLE. Null stands for the defaults.
  static void LoadUserConfigToPlayerPrefs(const Json& userConfig);
  static Signal<> UserConfigLoadedToPlayerPrefsEvent;
};

/// A setting as the remote configuration sees it. `set` gives an error message, or an empty text.
struct SettingRow {
  std::string_view name;
  std::string_view defaultText;
  std::string_view remoteKey;  // if it is empty, the setting is never overwritten; "{version}" is the application's version
  std::string_view meaning;
  std::string (*set)(const Json& value);
};
const std::vector<SettingRow>& SettingRows();
