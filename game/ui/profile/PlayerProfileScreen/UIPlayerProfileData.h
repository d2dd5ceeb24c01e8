#pragma once
#include "game/data/PlayerProfileData.h"

/// What the menu shows of a player, reckoned once.
struct UIPlayerProfileData {
  std::string playerId, userName;
  int fame = 0, fameOnPreviousSeason = 0, highestFame = 0, arenaLevel = 0;
  std::shared_ptr<MonsterData> favoriteMonster;  // none for a player without monsters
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
  std::optional<MonsterUsage> mostUsedMonster, highestWinRateMonster;  // none as above
};

struct PlayerProfileDataConverter {
  static UIPlayerProfileData Convert(const PlayerProfileData& profile);
};
