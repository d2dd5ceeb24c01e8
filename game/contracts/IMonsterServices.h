#pragma once
// What the backend does with one of the player's monsters. Each has changed the player's data by the time it answers; false or
// none means that nothing has happened. When that isn't known, the game says that the connection is lost, and begins anew.
#include <memory>
#include <optional>

#include "engine/base/Task.h"
#include "game/contracts/OnlinePurchases.h"
#include "game/records/skins/GeneratedChroma.h"

struct FamilySkinDef;
struct MonsterData;

class ILevelUpMonsterService {
 public:
  virtual ~ILevelUpMonsterService() = default;
  virtual Task<bool> LevelUpMonster(std::shared_ptr<MonsterData> monster) = 0;
};

class IEvolveMonsterService {
 public:
  virtual ~IEvolveMonsterService() = default;
  virtual Task<bool> EvolveMonster(std::shared_ptr<MonsterData> monster) = 0;
};

class ILearnSkillService {
 public:
  virtual ~ILearnSkillService() = default;
  virtual Task<bool> LearnSkill(std::shared_ptr<MonsterData> monster, int skillId) = 0;
};

class IRecolorMonsterService {
 public:
  virtual ~IRecolorMonsterService() = default;
  /// Makes a new one of its three options, 1 to 3.
  virtual Task<std::optional<GeneratedChromaOption>> RecolorMonster(int option, std::shared_ptr<MonsterData> monster,
                                                                    const FamilySkinDef& skin) = 0;
};

class IPurchaseSkinService {
 public:
  virtual ~IPurchaseSkinService() = default;
  /// `success` says that the player has it.
  virtual Task<BuyShopItemResponse> PurchaseSkin(ItemDefinition item) = 0;
};
