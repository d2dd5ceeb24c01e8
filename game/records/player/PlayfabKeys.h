#pragma once
#include <string_view>

/// The backend's names for what is stored there, shared with the game's servers.
struct PlayfabKeys {
  static constexpr std::string_view TRAINER_SKIN_DATA = "Skin";
  static constexpr std::string_view FEMALE_TRAINER_OUTFITS_DATA = "female_trainerOutfits";
  static constexpr std::string_view FEMALE_SELECTED_OUTFIT = "female_SelectedTrainerOutfitIndex";
  static constexpr std::string_view MALE_TRAINER_OUTFITS_DATA = "male_trainerOutfits";
  static constexpr std::string_view MALE_SELECTED_OUTFIT = "male_SelectedTrainerOutfitIndex";
  static constexpr std::string_view ABLE_TO_IGNORE_BOTS = "AbleToIgnoreBots";
  static constexpr std::string_view ARENA_LEVEL = "ArenaLevel";
  static constexpr std::string_view TUTORIAL_PROGRESS = "TutorialProgress";
  static constexpr std::string_view TUTORIAL_STEP = "TutorialStep";
  static constexpr std::string_view FAME = "Fame";
  static constexpr std::string_view RECONNECTION_DATA = "ReconnectionData";
  static constexpr std::string_view FORCED_REGION = "ForcedRegion";
  static constexpr std::string_view BATTLE_LOG = "BattleLog";
  static constexpr std::string_view EXP_MAP = "Candy";
  static constexpr std::string_view GENERATED_CHROMAS = "GeneratedChromasV2";
  static constexpr std::string_view TEAMS = "Teams";
  static constexpr std::string_view SELECTED_TEAM = "SelectedTeamIndex";
  static constexpr std::string_view CURRENCY_NAME_GOLD = "GC";
  static constexpr std::string_view CURRENCY_NAME_GEMS = "GS";
  static constexpr std::string_view CURRENCY_NAME_RAINBOW_STONES = "RS";
  static constexpr std::string_view REMOTE_CONFIG = "Config";
  static constexpr std::string_view AD_CHEST_PERIODIC_QUEUE_DATA = "AdChestPeriodicQueueData";
  static constexpr std::string_view AD_CHEST_PERIODIC_QUEUE_CONFIGURATION = "AdChestPeriodicQueueConfiguration";
};
