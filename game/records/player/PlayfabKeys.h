#pragma once
#include "game/base/DataKeys.h"

/// The names under which the backend stores things. The game's servers use the same.
struct PlayfabKeys {
  static constexpr const char* TRAINER_SKIN_DATA = TRAINER_SKIN_DATA_KEY;
  static constexpr const char* FEMALE_TRAINER_OUTFITS_DATA = FEMALE_TRAINER_OUTFITS_DATA_KEY;
  static constexpr const char* FEMALE_SELECTED_OUTFIT = FEMALE_SELECTED_OUTFIT_KEY;
  static constexpr const char* MALE_TRAINER_OUTFITS_DATA = MALE_TRAINER_OUTFITS_DATA_KEY;
  static constexpr const char* MALE_SELECTED_OUTFIT = MALE_SELECTED_OUTFIT_KEY;
  static constexpr const char* ABLE_TO_IGNORE_BOTS = ABLE_TO_IGNORE_BOTS_KEY;
  static constexpr const char* ARENA_LEVEL = ARENA_LEVEL_KEY;
  static constexpr const char* TUTORIAL_PROGRESS = TUTORIAL_PROGRESS_KEY;
  static constexpr const char* TUTORIAL_STEP = TUTORIAL_STEP_KEY;
  static constexpr const char* FAME = FAME_KEY;
  static constexpr const char* RECONNECTION_DATA = ::RECONNECTION_DATA;
  static constexpr const char* FORCED_REGION = "ForcedRegion";
  static constexpr const char* BATTLE_LOG = "BattleLog";
  static constexpr const char* EXP_MAP = "Candy";
  static constexpr const char* GENERATED_CHROMAS = GENERATED_CHROMAS_V2_KEY;
  static constexpr const char* TEAMS = "Teams";
  static constexpr const char* SELECTED_TEAM = "SelectedTeamIndex";
  static constexpr const char* CURRENCY_NAME_GOLD = "GC";
  static constexpr const char* CURRENCY_NAME_GEMS = "GS";
  static constexpr const char* CURRENCY_NAME_RAINBOW_STONES = "RS";
  static constexpr const char* CURRENCY_NAME_REAL_MONEY = "RM";  // amounts are in hundredths, as in cents
  static constexpr const char* REMOTE_CONFIG = "Config";
  static constexpr const char* AD_CHEST_PERIODIC_QUEUE_DATA = "AdChestPeriodicQueueData";
  static constexpr const char* AD_CHEST_PERIODIC_QUEUE_CONFIGURATION = "AdChestPeriodicQueueConfiguration";
};
