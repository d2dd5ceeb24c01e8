#pragma once
#include "game/contracts/OnlineData.h"
#include "game/data/UserData.h"

struct MonsterUsageInBattleCount {
  int win = 0, draw = 0, lose = 0;
  DESCRIBE(MonsterUsageInBattleCount, Nothing, FIELDS(win, draw, lose))
};

/// How often a monster has fought and won. All monsters of one line of evolutions are counted together.
struct MonsterUsage {
  std::shared_ptr<MonsterData> monsterData;
  MonsterUsageInBattleCount usageCount;
  int GetTotalTimesUsed() const { return usageCount.win + usageCount.draw + usageCount.lose; }
  /// From 0 to 1. Draws don't count.
  float GetWinRate() const;
};

/// What other players can see of a player. TryParse() reads it from the answer of "GetPlayerProfile". For the local player it is
/// made from UserData.
struct PlayerProfileData {
  std::string playerId;
  std::string userName;
  int fame = 0, fameOnPreviousSeason = 0, highestFame = 0;
  int arenaLevel = 0;
  std::string favoriteMonster;  // the team's index and the monster's UID, as in "2:uid"
  int trainerSkinId = 0;
  std::vector<ItemInstanceData> monstersInventory, skinsInventory;
  int selectedTeamIndex = 0;
  std::string profileCreationDate;
  int wins = 0, loses = 0;
  std::optional<UserDataRecord> teamsData;
  Json monstersUsage;  // an object, or a text with its JSON
  int selectedOutfit = 0;
  std::string compressedOutfits;
  std::string serializedSkin;

  // These are computed from the members above.
  std::vector<std::shared_ptr<MonsterData>> monsters;
  std::vector<MonsterUsage> parsedMonstersUsage;  // by race
  std::vector<std::shared_ptr<MonsterTeamData>> monsterTeams;
  std::vector<MonsterSkinItemData> skins;
  ::Skin Skin;
  ::Outfit Outfit;

  /// Empty if the answer isn't a profile; then the log reports an error. Single members that can't be read keep their defaults.
  static std::optional<PlayerProfileData> TryParse(const Json& result);
  void ParseMonstersUsage();

  /// For an evolved monster, each of its earlier forms counts, too.
  int GetAmountOfMonstersCollected() const;
  int GetAmountOfSkinsCollected() const { return int(skins.size()); }
  /// Null if the player has no monsters.
  const MonsterUsage* GetMostUsedMonster() const;
  const MonsterUsage* GetHighestWinRateMonster() const;
  /// The monster has the skills and the look that its team gives it. Without a favourite, this is the monster with the lowest
  /// race.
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
