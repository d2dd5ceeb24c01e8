#pragma once
#include "game/battle-view/MonsterStateMachineBehaviour.h"
#include "game/battle/IBattleStage.h"

class BuffControllerBase;

/// What a monster's skills and buffs bring with them: so far what is heard of them.
class FXController : public MonsterStateMachineBehaviour, public IFXController {
 public:
  void Initialize(MonsterController& monster);

  void PlaySkillFX(const SkillControllerBase&, StateTags) override {}
  void PlaySkillSuccessFX(const SkillControllerBase&) override {}
  void Skill_PlayCustomFX(const std::string&) override {}
  void StopActiveSkillFX() override {}
  void Buff_PlayCustomFX(const std::string&, const IBattleEffector&, bool) override {}

 protected:
  void OnEnterState(StateTags state) override;

 private:
  void OnSkillReceived(int skillId, bool isAffected);
  void OnBuffAdded(BuffControllerBase& buff);
  COMPONENT(FXController, MonsterStateMachineBehaviour)
};
