#pragma once
// Names under which the backend keeps tables and players' data, and names of preferences that belong to them.

// Tables in the title data. The game can't start without all sixteen.
inline constexpr const char* SKILL_DEFS_TABLE = "SkillDefs";
inline constexpr const char* MONSTER_DEFS_TABLE = "MonsterDefs";
inline constexpr const char* EGG_DEFS_TABLE = "EggDefs";
inline constexpr const char* CHEST_DEFS_TABLE = "ChestDefs";
inline constexpr const char* BUNDLE_DEFS_TABLE = "BundleDefs";
inline constexpr const char* BATTLE_STYLE_DEFS_TABLE = "battleStyleDefs";
inline constexpr const char* STYLE_LEARNING_DEFS_TABLE = "styleLearningDefs";
inline constexpr const char* SKILL_REQUIREMENTS_TABLE = "SkillRequirementDefs";
inline constexpr const char* GROWTH_CURVES_TABLE = "GrowthCurves";
inline constexpr const char* BUFFS_TABLE = "BuffDefs";
inline constexpr const char* LEVEL_UP_CURVES_TABLE = "LevelUpCurves";
inline constexpr const char* ATTRIBUTE_LEVEL_UP_CURVES_TABLE = "attributeLevelUpCurves";
inline constexpr const char* MONSTER_ATTRIBUTE_POINTS_CURVES_TABLE = "monsterAttributePointsCurves";
inline constexpr const char* MONSTER_EVOLUTIONS_TABLE = "MonsterEvolutions";
inline constexpr const char* RANK_DEFS_TABLE = "RankDefs";
inline constexpr const char* SEASON_END_DEFS_TABLE = "SeasonEndDefs";
inline constexpr const char* SHOP_FASHIONSHOP_VERSION = "Shop_FashionShop_Version";
inline constexpr const char* SHOP_HAIRSALON_VERSION = "Shop_HairSalon_Version";

// The same tables as files, which are used in development.
inline constexpr const char* MONSTERDEFS_CSV_PATH = "Assets/Data/monstersDefs.csv";
inline constexpr const char* EGGDEFS_CSV_PATH = "Assets/Data/eggDefs.csv";
inline constexpr const char* CHESTDEFS_CSV_PATH = "Assets/Data/chestDefs.csv";
inline constexpr const char* BUNDLEDEFS_CSV_PATH = "Assets/Data/BundlesDefs.csv";
inline constexpr const char* SKILLDEFS_CSV_PATH = "Assets/Data/skillDefs.json";
inline constexpr const char* BUFF_DEFS_JSON_PATH = "Assets/Data/buffDebuffsDefs.json";
inline constexpr const char* BATTLESTYLEDEFS_CSV_PATH = "Assets/Data/battleStyleDefs.csv";
inline constexpr const char* STYLELEARNING_DEFS_CSV_PATH = "Assets/Data/styleLearningDefs.csv";
inline constexpr const char* SKILLREQS_CSV_PATH = "Assets/Data/monsterSkillDefs.csv";
inline constexpr const char* GROWTH_CURVES_CSV_PATH = "Assets/Data/statsGrowthCurves.csv";
inline constexpr const char* LEVEL_UP_CURVES_CSV_PATH = "Assets/Data/monsterLevelUpCurves.csv";
inline constexpr const char* ATTRIBUTE_LEVEL_UP_CURVES_CSV_PATH = "Assets/Data/attributeLevelUpCurves.csv";
inline constexpr const char* MONSTER_ATTRIBUTE_POINTS_CURVES_CSV_PATH = "Assets/Data/monsterAttributePointsCurves.csv";
inline constexpr const char* MONSTER_EVOLUTIONS_CSV_PATH = "Assets/Data/monsterEvolutions.csv";
inline constexpr const char* RANK_DEFS_CSV_PATH = "Assets/Data/rankDefs.csv";
inline constexpr const char* SEASON_END_DEFS_CSV_PATH = "Assets/Data/seasonEndDefs.csv";

// Player statistics.
inline constexpr const char* COMPETITIVE_MATCHES_WON_TODAY_KEY = "CompWonToday";
inline constexpr const char* DAILY_KILLS_COUNTER_KEY = "DailyKillsCounter";
inline constexpr const char* ARENA_LEVEL_KEY = "ArenaLevel";
inline constexpr const char* FAME_KEY = "Fame";
inline constexpr const char* FAME_HIDDEN_KEY = "Fame_Hidden";

// Player data that the client may write.
inline constexpr const char* SEEN_NEWS = "SeenNews";
inline constexpr const char* MESSAGE_INBOX_KEY = "MessageInbox";
inline constexpr const char* TRAINER_SKIN_ID_KEY = "TrainerSkinId";
inline constexpr const char* FAVORITE_MONSTER_KEY = "FavoriteMonster";
inline constexpr const char* FEMALE_TRAINER_OUTFITS_DATA_KEY = "female_trainerOutfits";
inline constexpr const char* FEMALE_SELECTED_OUTFIT_KEY = "female_SelectedTrainerOutfitIndex";
inline constexpr const char* MALE_TRAINER_OUTFITS_DATA_KEY = "male_trainerOutfits";
inline constexpr const char* MALE_SELECTED_OUTFIT_KEY = "male_SelectedTrainerOutfitIndex";

// Player data that the client can only read.
inline constexpr const char* HIGHEST_FAME_KEY = "HighestFame";
inline constexpr const char* KO_CHEST_TIMER_ORIGIN = "KoChestTimerOrigin";
inline constexpr const char* MONSTER_USAGE_KEY = "MonstersUsage";
inline constexpr const char* LAST_AD_RWRD_KEY = "LastAdRewarded";
inline constexpr const char* RECONNECTION_DATA = "ReconnectionData";
inline constexpr const char* LAST_SEASONS_FAME_LIST = "lastSeasonsFameList";
inline constexpr const char* TRAINER_SKIN_DATA_KEY = "Skin";
inline constexpr const char* TUTORIAL_PROGRESS_KEY = "TutorialProgress";
inline constexpr const char* TUTORIAL_STEP_KEY = "TutorialStep";
inline constexpr const char* TOTAL_BODY_CHANGES_KEY = "TotalBodyChanges";
inline constexpr const char* ABLE_TO_IGNORE_BOTS_KEY = "AbleToIgnoreBots";
inline constexpr const char* GENERATED_CHROMAS_V2_KEY = "GeneratedChromasV2";
inline constexpr const char* UNLOCKING_CHESTS_KEY = "UnlockingChests";
inline constexpr const char* UNLOCKING_EGGS_KEY = "UnlockingEggs";

// The backend has these settings for single players. They are copied to preferences of the same names or of those below.
inline constexpr const char* SHOW_REPORT_BUTTON_KEY = "ShowReportButton";
inline constexpr const char* ENABLE_REPORT_METRICS_KEY = "EnableReportMetrics";
inline constexpr const char* ENABLE_LOG_FILE_KEY = "EnableLogFile";
inline constexpr const char* MIN_LOG_LEVEL_KEY = "MinLogLevel";
inline constexpr const char* ENABLE_CONSOLE_KEY = "EnableConsole";  // changes GameConfig::ENABLE_CONSOLE instead

/// All other names that the backend and the game's servers use.
struct PlayfabKeys {
  static constexpr const char* FORCED_REGION = "ForcedRegion";
  static constexpr const char* BATTLE_LOG = "BattleLog";
  static constexpr const char* EXP_MAP = "Candy";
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
