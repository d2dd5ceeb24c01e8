#pragma once
#include "game/data/PlayerProfileData.h"

/// What the menu shows of a player, computed once.
struct UIPlayerProfileData {
  std::string playerId, userName;
  int fame = 0, fameOnPreviousSeason = 0, highestFame = 0, arenaLevel = 0;
  std::shared_ptr<MonsterData> favoriteMonster;  // null if the player has no monsters
  int trainerSkinId = 0;
  Outfit outfit;
  Skin skin;
  int selectedTeamIndex = 0;
  std::string profileCreationDate;
  int wins = 0, loses = 0;
  std::vector<std::shared_ptr<MonsterData>> monsters;
  std::vector<std::shared_ptr<MonsterTeamData>> monsterTeams;
  std::vector<MonsterSkinItemData> skins;
  std::vector<MonsterUsage> monstersUsage;
  int amountOfMonstersCollected = 0, amountOfSkinsCollected = 0;
  std::optional<MonsterUsage> mostUsedMonster, highestWinRateMonster;  // empty if the player has no monsters
};

struct PlayerProfileDataConverter {
  static UIPlayerProfileData Convert(const PlayerProfileData& profile);
};
