#pragma once
#include "game/base/Contexts.h"
#include "game/services/monsters/MonsterServices.h"

/// Creates the services for the player's monsters each time the menu loads.
class MonsterServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override {
    Provide<LevelUpMonsterService, EvolveMonsterService, LearnSkillService, RecolorMonsterService, PurchaseSkinService>();
  }
  COMPONENT(MonsterServicesInstaller, InstallerBase)
};
