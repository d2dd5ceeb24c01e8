#pragma once
// The backend decides; what it grants is applied to the player's data here, at its price.
#include "game/contracts/IMonsterServices.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"
#include "game/services/PossessionsRenewal.h"

/// What the services of the player's monsters share.
class MonsterService : public Owner {
 protected:
  /// What the backend answers when it grants that. Null when it refuses: the player's data is as the backend's again; and when no
  /// answer came: the game is told so.
  Task<Json> Ask(std::string function, Json request, const char* refused, bool (*canBeRead)(const Json&) = nullptr);
  /// Tells everybody of a monster that has changed.
  void Tell(const MonsterData& monster);
  Ref<UserData> m_userData;
  Ref<IOnlineService> m_onlineService;
  Ref<PossessionsRenewal> m_renewal;
  DESCRIBE(MonsterService, Nothing, INJECTED(m_userData, m_onlineService, m_renewal))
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
