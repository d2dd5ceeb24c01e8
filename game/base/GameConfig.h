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

/// One region of the latency probe.
struct RegionDef {
  std::string RegionCode;
  std::string Host;
  int Port = 0;
  DESCRIBE(RegionDef, Nothing, FIELDS(RegionCode, Host, Port))
};

struct ShowRateUsPopupCriteriaData {
  std::string CriteriaName;
  Json args;  // handed to the criterion as its text
  DESCRIBE(ShowRateUsPopupCriteriaData, Nothing, FIELDS(CriteriaName, args))
};

struct ShowRatePopupConfig {
  std::string PopUpToShow;  // "Custom", or the store's own dialog
  std::vector<ShowRateUsPopupCriteriaData> CriteriaData;
  DESCRIBE(ShowRatePopupConfig, Nothing, FIELDS(PopUpToShow, CriteriaData))
};

/// The client's settings, read and written directly: GameConfig::BATTLE_TIMER. They start with the table's defaults
/// and live for the process.
struct GameConfig {
#define VH_DECLARE_SETTING(type, name, ...) static type name;
  GAME_SETTINGS(VH_DECLARE_SETTING)
#undef VH_DECLARE_SETTING
  /// Overwritten by the remote configuration; none until then.
  static std::shared_ptr<const AdChestPeriodicQueueConfiguration> AdChestQueueConfiguration;
  static constexpr int MAX_TEAM_COST = 500;

  /// All settings back to their defaults, for tests.
  static void Reset();
  /// "NAME=VALUE" of the command line; says what is wrong, or nothing.
  static std::string Set(std::string_view assignment);
  /// The table for the command line's help: name, default, meaning.
  static std::string Help();

  /// Copies the player's configuration into the preferences and ENABLE_CONSOLE; null: the defaults.
  static void LoadUserConfigToPlayerPrefs(const Json& userConfig);
  static Signal<> UserConfigLoadedToPlayerPrefsEvent;
};

/// One row of the table, for the remote configuration: the key, and a setter that says what is wrong, or nothing.
struct SettingRow {
  std::string_view name;
  std::string_view defaultText;
  std::string_view remoteKey;  // empty: never overwritten; "{version}" stands for the application's version
  std::string_view meaning;
  std::string (*set)(const Json& value);
};
const std::vector<SettingRow>& SettingRows();
