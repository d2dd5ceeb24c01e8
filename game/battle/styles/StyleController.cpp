#include "game/battle/styles/StyleController.h"

#include "game/battle/monster/MonsterController.h"

void StyleController::Initialize(MonsterController& monster) {
  mMonster = &monster;
  isActivated = monster.Data().statistics.styleActivated;
  OnInit();
}

void StyleController::SetActivated(bool activated) {
  if (isActivated == activated) return;
  isActivated = activated;
  mMonster->Data().statistics.styleActivated = activated;
}
