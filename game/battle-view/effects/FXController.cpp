#include "game/battle-view/effects/FXController.h"

#include "game/battle-view/BattleSounds.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void FXController::Initialize(MonsterController& monster) {
  monster.SkillEffectReceivedEvent.Connect(
      this, [this](MonsterController*, int skillId, bool isAffected) { OnSkillReceived(skillId, isAffected); });
  monster.BuffAddedEvent.Connect(this, &FXController::OnBuffAdded);
  MonsterStateMachineBehaviour::Initialize(monster);
}

void FXController::OnEnterState(StateTags state) {
  SkillControllerBase* skill = Monster()->CurrentSkill();
  if (!skill || !skill->SkillDefinition()) return;
  std::string attribute(NameOf(skill->SkillDefinition()->attribute));
  MovementType way = skill->GetMovementType();
  bool flies = way == MovementType::Projectile || way == MovementType::Disconnected_Projectile;
  if (state == StateTags::CAST) PlayBattleSound(attribute + "Cast", !Monster()->IsInLocalTeam());
  if (state == StateTags::ATTACK && flies) PlayBattleSound(attribute + "Shot", !Monster()->IsInLocalTeam());
}

/// In the moment in which it lands, whatever way it came.
void FXController::OnSkillReceived(int skillId, bool isAffected) {
  const SkillDef* skill = Monster()->CurrentBattle()->tables().SkillDefs[skillId];
  if (!isAffected)
    PlayBattleSound("SkillMiss", Monster()->IsInLocalTeam());
  else if (skill && !skill->fxName.empty())
    PlayBattleSound(skill->fxName, Monster()->IsInLocalTeam());
}

void FXController::OnBuffAdded(BuffControllerBase& buff) {
  if (!buff.Def()->fxName.empty()) PlayBattleSound(buff.Def()->fxName, !Monster()->IsInLocalTeam());
}
