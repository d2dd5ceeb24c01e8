#include "game/services/monsters/MonsterServicesInstaller.h"

#include "game/services/monsters/MonsterServices.h"

void MonsterServicesInstaller::CreateAll() {
  Provide<LevelUpMonsterService, EvolveMonsterService, LearnSkillService, RecolorMonsterService, PurchaseSkinService>();
}
