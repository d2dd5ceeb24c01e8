#pragma once
#include "game/contracts/LastSeasonsFameList.h"
#include "game/contracts/OnlineItems.h"
#include "game/records/battle/MonsterTeamInBattle.h"
#include "game/records/player/ReconnectionData.h"
#include "game/records/skins/GeneratedChroma.h"
#include "game/records/trainer/TrainerLook.h"

struct StatisticsData {
  int Value = 0;
  std::optional<uint32_t> Version;
  std::string Name;
  DESCRIBE(StatisticsData, Nothing, FIELDS(Value, Version, Name))
};

/// What is known about a player. After a login or a search there are only the name, the id and the e-mail address.
struct OnlinePlayerInfo {
  std::string DisplayName;
  std::string PlayerId;
  std::string Email;  // empty if only the device knows the account
  int TrainerSkinId = 0;
  ::Skin Skin;
  ::Outfit Outfit;
  ::TutorialStep TutorialStep = ::TutorialStep::CHOOSE_STARTER;
  bool isBot = false;
  bool AbleToIgnoreBots = false;
  int Wins = 0;
  int Loses = 0;
  int CurrentWinStreak = 0;
  int CurrentLoseStreak = 0;
  int Trophies = 0;
  int Fame = 0;
  int StartingFame = 0;
  int CompMatchesWonToday = 0;
  int ArenaLevel = 0;
  std::vector<CompressedSkinGeneratedChromas> generatedChromas;
  std::optional<MonsterTeamInBattle> Team;
  std::vector<ItemInstanceData> Inventory;
  PlayerBattleLog BattleLog;
  ::LastSeasonsFameList LastSeasonsFameList;

  bool IsInTheTutorial() const { return !HasFinishedTheTutorial(); }
  bool HasFinishedTheTutorial() const { return TutorialStep == ::TutorialStep::DONE; }
  /// Gives them in the backend's form.
  std::vector<StatisticsData> GetStatisticsDataArray() const;
};
