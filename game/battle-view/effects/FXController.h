#pragma once
#include "engine/audio/Source.h"
#include "game/battle-view/MonsterStateMachineBehaviour.h"
#include "game/battle-view/effects/BaseFX.h"
#include "game/battle-view/effects/BattleEffects.h"

class BuffControllerBase;
struct DamageEventData;

/// Shows and plays the effects of one side's monsters. Those of skills follow the monster's states, and those of buffs follow the
/// buffs.
class FXController : public MonsterStateMachineBehaviour, public IFXController {
 public:
  void Initialize(MonsterController& monster);
  BattleEffects& effects() const { return *mEffects; }

  void PlaySkillFX(const SkillControllerBase& skill, StateTags state) override;
  void PlaySkillSuccessFX(const SkillControllerBase& skill) override;
  void Skill_PlayCustomFX(const std::string& customFXName) override;
  void StopActiveSkillFX() override;
  void Buff_PlayCustomFX(const std::string& customFXName, const IBattleEffector& buff, bool lasting) override;

 protected:
  void OnUpdate(float) override;
  void OnEnterState(StateTags state) override;
  void OnExitState(StateTags state) override;

 private:
  using Running = std::vector<Ref<BaseFX>>;
  enum Ends { ByItself, WhenStopped };

  // For skills.
  void OnStateChanged(StateTags state);
  void EnterMove();
  void OnSkillExecuted(int skillId, bool success, const std::vector<MonsterController*>& targets);
  void OnSkillReceived(int skillId, bool isAffected);
  void OnDamageReceived(const DamageEventData& event);
  void StartSkillFX(const FXReferences& list, Ends ends);
  void StopDependentActiveSkillFX();
  EffectCause CauseOf(const SkillControllerBase& skill) const;

  // For buffs: these are in BuffFX.cpp.
  void ListenToBuffs(MonsterController& monster);
  void OnBuffAdded(BuffControllerBase& buff);
  void OnBuffStep(BuffControllerBase& buff);
  void OnBuffRestarted(BuffControllerBase& buff);
  void OnBuffEnded(BuffControllerBase& buff);
  const BuffFXData* KnownBuff(const BuffControllerBase& buff) const;
  void StartBuffFX(const FXReferences& list, const IBattleEffector& buff, Ends ends);
  template <class F> void EachOfBuff(const BuffControllerBase& buff, F&& tell);

  void Start(const Template& effect, EffectCause cause, Ends ends, Running& list);
  void Sweep(Running& list);
  void PlaySound(const SoundClipReference& sound, float pitch = 1) const;
  void PlayStateSound(const SoundClipReference& sound);

  Ref<BattleEffects> mEffects;
  const SkillFXData* mActiveSkillFXData = nullptr;  // of the present skill; null if there is none
  EffectCause mActiveSkill;
  Running mActiveSkillFX, mActiveBuffsFX;
  std::vector<std::pair<int, const BuffFXData*>> mActiveBuffsFXData;  // by effector id, in the order in which the buffs came
  Ref<Source> mStateSound;                                            // ends with the monster's state
  COMPONENT(FXController, MonsterStateMachineBehaviour)
};
