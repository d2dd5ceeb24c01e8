#pragma once
// What the backend does with the player's monsters. When a task ends, the player's data is already up to date. False or an empty
// result means that nothing has changed. If that isn't known, the game tells that the connection is lost, and starts again.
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
  /// Generates new colours for option 1, 2 or 3.
  virtual Task<std::optional<GeneratedChromaOption>> RecolorMonster(int option, std::shared_ptr<MonsterData> monster,
                                                                    const FamilySkinDef& skin) = 0;
};

class IPurchaseSkinService {
 public:
  virtual ~IPurchaseSkinService() = default;
  /// `success` is true if the player has the skin now.
  virtual Task<BuyShopItemResponse> PurchaseSkin(ItemDefinition item) = 0;
};
