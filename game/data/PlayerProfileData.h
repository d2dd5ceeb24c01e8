#pragma once
#include "game/contracts/OnlineData.h"
#include "game/data/UserData.h"

struct MonsterUsageInBattleCount {
  int win = 0, draw = 0, lose = 0;
  DESCRIBE(MonsterUsageInBattleCount, Nothing, FIELDS(win, draw, lose))
};

/// How a monster has done in battles. All monsters of one line of evolutions share their counts.
struct MonsterUsage {
  std::shared_ptr<MonsterData> monsterData;
  MonsterUsageInBattleCount usageCount;
  int GetTotalTimesUsed() const { return usageCount.win + usageCount.draw + usageCount.lose; }
  /// 0 to 1; draws don't count.
  float GetWinRate() const;
};

/// What a player shows others. Read from "GetPlayerProfile" with TryParse, or filled from UserData for the local player.
struct PlayerProfileData {
  std::string playerId;
  std::string userName;
  int fame = 0, fameOnPreviousSeason = 0, highestFame = 0;
  int arenaLevel = 0;
  std::string favoriteMonster;  // "team index:monster's UID"
  int trainerSkinId = 0;
  std::vector<ItemInstanceData> monstersInventory, skinsInventory;
  int selectedTeamIndex = 0;
  std::string profileCreationDate;
  int wins = 0, loses = 0;
  std::optional<UserDataRecord> teamsData;
  Json monstersUsage;  // an object, or a text that holds one
  int selectedOutfit = 0;
  std::string compressedOutfits;
  std::string serializedSkin;

  // Derived from the above.
  std::vector<std::shared_ptr<MonsterData>> monsters;
  std::vector<MonsterUsage> parsedMonstersUsage;  // by race
  std::vector<std::shared_ptr<MonsterTeamData>> monsterTeams;
  std::vector<MonsterSkinItemData> skins;
  ::Skin Skin;
  ::Outfit Outfit;

  /// None, with an error in the log, for an answer that is no profile. What else can't be read keeps its default.
  static std::optional<PlayerProfileData> TryParse(const Json& result);
  void ParseMonstersUsage();

  /// Each earlier form of an evolved monster counts, too.
  int GetAmountOfMonstersCollected() const;
  int GetAmountOfSkinsCollected() const { return int(skins.size()); }
  /// The first of the best; none without monsters.
  const MonsterUsage* GetMostUsedMonster() const;
  const MonsterUsage* GetHighestWinRateMonster() const;
  /// As its team has configured it. Without a favourite, the monster of the lowest race.
  std::shared_ptr<MonsterData> GetFavoriteMonster() const;

  DESCRIBE(PlayerProfileData, Nothing,
           FIELDS(playerId, userName, fame, fameOnPreviousSeason, highestFame, arenaLevel, favoriteMonster, trainerSkinId,
                  monstersInventory, skinsInventory, selectedTeamIndex, profileCreationDate, wins, loses, teamsData,
                  monstersUsage, selectedOutfit, compressedOutfits, serializedSkin))

 private:
  void GenerateMonstersDataFromInventory();
  void GenerateSkinsDataFromInventory();
  void ParseOutfit();
};
