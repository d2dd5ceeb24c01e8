#pragma once
// The tables about what players win and buy. Members are named as the tables' columns. Times are in seconds. Some prices and
// chances are only used by the backend.
#include <string>

#include "engine/base/Describe.h"

enum class EggTag { COMMON, UNCOMMON, RARE, EPIC };
ENUM(EggTag, COMMON, UNCOMMON, RARE, EPIC)

struct EggDef {
  int id = 0;
  std::string Name;
  std::string Sprite;
  std::string Description;
  int unlockTimeInSeconds = 0;
  EggTag eggTag = EggTag::COMMON;
  int ID() const { return id; }
  DESCRIBE(EggDef, Nothing, FIELDS(id, Name, Sprite, Description, unlockTimeInSeconds, eggTag))
};

/// What ChestDef::chestType can be. Upper and lower case don't matter there.
enum class ChestType { Daily, Battle, Shop, rotationFree, rotationPaid, ad, Shop_Mega };
ENUM(ChestType, Daily, Battle, Shop, rotationFree, rotationPaid, ad, Shop_Mega)

struct ChestDef {
  int id = 0;
  std::string chestName;
  std::string description;
  std::string sprite;
  std::string chestType;
  int unlockTimeInSeconds = 0;
  int monstersToDefeat = 0;
  int arenaLevel = 0;
  int goldPrice = 0, gemsPrice = 0, realMoneyPrice = 0;
  int gold_Min = 0, gold_Max = 0;
  int gems_Prob = 0, gems_Min = 0, gems_Max = 0;
  int candy_Min = 0, candy_Max = 0;
  int stones_Prob = 0, stones_Min = 0, stones_Max = 0;
  int clothes_Prob_1 = 0, clothes_Prob_2 = 0, clothes_Prob_3 = 0;  // the chances of one, two and three garments
  int clothes_Prob_Tier_0 = 0, clothes_Prob_Tier_1 = 0, clothes_Prob_Tier_2 = 0, clothes_Prob_Tier_3 = 0, clothes_Prob_Tier_4 = 0;
  int ID() const { return id; }
  DESCRIBE(ChestDef, Nothing,
           FIELDS(id, chestName, description, sprite, chestType, unlockTimeInSeconds, monstersToDefeat, arenaLevel, goldPrice,
                  gemsPrice, realMoneyPrice, gold_Min, gold_Max, gems_Prob, gems_Min, gems_Max, candy_Min, candy_Max, stones_Prob,
                  stones_Min, stones_Max, clothes_Prob_1, clothes_Prob_2, clothes_Prob_3, clothes_Prob_Tier_0,
                  clothes_Prob_Tier_1, clothes_Prob_Tier_2, clothes_Prob_Tier_3, clothes_Prob_Tier_4))
};

/// Several things that the shop sells together.
struct BundleDef {
  int id = 0;
  std::string type;
  std::string bundleName;
  int consumeInSeconds = 0;
  int arenaLevel = 0;
  int candiesReward = 0, goldReward = 0, gemsReward = 0, stonesReward = 0;
  int goldPrice = 0, gemsPrice = 0, realMoneyPrice = 0;
  int ID() const { return id; }
  DESCRIBE(BundleDef, Nothing,
           FIELDS(id, type, bundleName, consumeInSeconds, arenaLevel, candiesReward, goldReward, gemsReward, stonesReward,
                  goldPrice, gemsPrice, realMoneyPrice))
};

struct RankDef {
  int arena = 0;
  int minRankPoints = 0;  // a player with this fame or more fights in this arena
  std::string localizedNameKey;
  int ID() const { return arena; }
  DESCRIBE(RankDef, Nothing, FIELDS(arena, minRankPoints, localizedNameKey))
};

struct SeasonEndDef {
  int minFame = 0;
  int convertedFame = 0;
  int rewardChestID = 0;
  DESCRIBE(SeasonEndDef, Nothing, FIELDS(minFame, convertedFame, rewardChestID))
};
