#pragma once
// Services for the player's monsters. They ask the backend, and apply what it grants to the player's data.
#include "game/contracts/IMonsterServices.h"
#include "game/services/PaidService.h"

/// What these services have in common.
class MonsterService : public PaidService {
 protected:
  /// `wish` identifies what the monster shall become. If it fails, the log's line begins with `failure`.
  Task<> Ask(std::string function, Json request, std::string wish, const char* failure, std::function<void(const Json&)> grant);
  DESCRIBE(MonsterService, PaidService)
};

class LevelUpMonsterService : public MonsterService, public ILevelUpMonsterService {
 public:
  using Interfaces = Implements<ILevelUpMonsterService>;
  Task<bool> LevelUpMonster(std::shared_ptr<MonsterData> monster) override;
  DESCRIBE(LevelUpMonsterService, MonsterService)
};

class EvolveMonsterService : public MonsterService, public IEvolveMonsterService {
 public:
  using Interfaces = Implements<IEvolveMonsterService>;
  Task<bool> EvolveMonster(std::shared_ptr<MonsterData> monster) override;
  DESCRIBE(EvolveMonsterService, MonsterService)
};

class LearnSkillService : public MonsterService, public ILearnSkillService {
 public:
  using Interfaces = Implements<ILearnSkillService>;
  Task<bool> LearnSkill(std::shared_ptr<MonsterData> monster, int skillId) override;
  DESCRIBE(LearnSkillService, MonsterService)
};

class RecolorMonsterService : public MonsterService, public IRecolorMonsterService {
 public:
  using Interfaces = Implements<IRecolorMonsterService>;
  Task<std::optional<GeneratedChromaOption>> RecolorMonster(int option, std::shared_ptr<MonsterData> monster,
                                                            const FamilySkinDef& skin) override;
  DESCRIBE(RecolorMonsterService, MonsterService)
};

class PurchaseSkinService : public MonsterService, public IPurchaseSkinService {
 public:
  using Interfaces = Implements<IPurchaseSkinService>;
  Task<BuyShopItemResponse> PurchaseSkin(ItemDefinition item) override;
  DESCRIBE(PurchaseSkinService, MonsterService)
};
