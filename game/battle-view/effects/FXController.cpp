// Shows the effects of a monster's skills. The effects of buffs are in BuffFX.cpp.
#include "game/battle-view/effects/FXController.h"

#include <algorithm>
#include <cmath>

#include "game/battle-view/BattleSounds.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
/// The sounds of skills that cost much energy are lower, so that one hears what is coming.
float PitchOf(const SkillDef* skill) {
  constexpr float usualCost = 3, costOfAnOctave = 9;
  return skill ? std::exp2(std::clamp((usualCost - float(skill->mpCost)) / costOfAnOctave, -0.4f, 0.3f)) : 1;
}
}  // namespace

void FXController::Initialize(MonsterController& monster) {
  mEffects = object->Above<BattleEffects>();
  // Connected before the base class does so: effects that are running hear of a new state before others begin and end.
  monster.OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController&) { OnStateChanged(state); });
  monster.EventDamageReceived.Connect(this, &FXController::OnDamageReceived);
  monster.SkillExecutedEvent.Connect(this, &FXController::OnSkillExecuted);
  monster.SkillEffectReceivedEvent.Connect(
      this, [this](MonsterController*, int skillId, bool isAffected) { OnSkillReceived(skillId, isAffected); });
  MonsterStateMachineBehaviour::Initialize(monster);
  ListenToBuffs(monster);
}

// --- Effects that run ---

void FXController::Start(const Template& effect, EffectCause cause, Ends ends, Running& list) {
  if (!effect) return;
  PooledEffect& shown = mEffects->pool().Lend(effect);
  auto* fx = shown.object->Get<BaseFX>();
  if (!fx) return mEffects->pool().GiveBack(shown);
  shown.object->SetActive(true);
  list.push_back(fx);
  fx->Begin(*this, std::move(cause), ends == ByItself);
  PlaySound(fx->customSfxRef);
}

void FXController::OnUpdate(float) {
  Sweep(mActiveSkillFX);
  Sweep(mActiveBuffsFX);
}

void FXController::Sweep(Running& list) {
  std::erase_if(list, [this](const Ref<BaseFX>& fx) {
    if (fx && fx->IsRunning()) return false;
    if (fx) mEffects->pool().GiveBack(*fx->object->Get<PooledEffect>());
    return true;
  });
}

void FXController::OnStateChanged(StateTags state) {
  for (Running* list : {&mActiveSkillFX, &mActiveBuffsFX})
    for (size_t i = list->size(); i-- > 0;)
      if ((*list)[i]->IsRunning()) (*list)[i]->OnMonsterStateChanged(state);
}

void FXController::StopActiveSkillFX() {
  for (Running* list : {&mActiveSkillFX, &mActiveBuffsFX})
    for (size_t i = 0; i < list->size(); i++) (*list)[i]->OnStop();
}

void FXController::StopDependentActiveSkillFX() {
  for (size_t i = 0; i < mActiveSkillFX.size(); i++)
    if (!mActiveSkillFX[i]->ResponsibleOfSelfDestruction()) mActiveSkillFX[i]->OnStop();
}

// --- The monster's present skill ---

EffectCause FXController::CauseOf(const SkillControllerBase& skill) const {
  MonsterController* enemy = Monster()->CurrentBattle()->GetFirstEnemy(*Monster());
  return {Monster(), enemy, skill.EffectorId(), mEffects->SignOf(skill.GetDisplayableIconIndex_Cast()), {}};
}

void FXController::StartSkillFX(const FXReferences& list, Ends ends) {
  for (const Template& effect : list) Start(effect, mActiveSkill, ends, mActiveSkillFX);
}

void FXController::OnEnterState(StateTags state) {
  if (state == StateTags::IDLE) mActiveSkillFXData = nullptr;
  if (state == StateTags::MOVE) return EnterMove();
  if (state != StateTags::CAST && state != StateTags::ATTACK) return;
  SkillControllerBase* skill = Monster()->CurrentSkill();
  mActiveSkillFXData = skill ? mEffects->GetSkillFxByName(skill->GetFxName()) : nullptr;
  if (!mActiveSkillFXData) return;
  mActiveSkill = CauseOf(*skill);
  const SkillFXData& data = *mActiveSkillFXData;
  if (state == StateTags::CAST) {
    StartSkillFX(data.castEnterRefs, ByItself);
    StartSkillFX(data.castUpdateRefs, WhenStopped);
    PlaySound(data.castEnterSfxRef, PitchOf(skill->SkillDefinition().get()));
    PlayStateSound(data.castUpdateSfxRef);
  } else {
    StartSkillFX(data.attackEnterRefs, ByItself);
    StartSkillFX(data.attackUpdateRefs, WhenStopped);
    PlaySound(data.attackEnterSfxRef, PitchOf(skill->SkillDefinition().get()));
  }
}

void FXController::EnterMove() {
  auto* data = dynamic_cast<const MeleeSkillFXData*>(mActiveSkillFXData);
  if (!data) return;
  StartSkillFX(data->moveEnterRefs, ByItself);
  StartSkillFX(data->moveUpdateRefs, WhenStopped);
  PlayStateSound(data->moveUpdateSfxRef);
}

void FXController::OnExitState(StateTags state) {
  if (state != StateTags::CAST && state != StateTags::MOVE && state != StateTags::ATTACK) return;
  StopDependentActiveSkillFX();
  PlayStateSound({});
  if (!mActiveSkillFXData) return;
  auto* melee = dynamic_cast<const MeleeSkillFXData*>(mActiveSkillFXData);
  if (state == StateTags::CAST) StartSkillFX(mActiveSkillFXData->castExitRefs, ByItself);
  if (state == StateTags::MOVE && melee) StartSkillFX(melee->moveExitRefs, ByItself);
  if (state == StateTags::ATTACK) StartSkillFX(mActiveSkillFXData->attackExitRefs, ByItself);
}

void FXController::OnSkillExecuted(int, bool success, const std::vector<MonsterController*>& targets) {
  if (!mActiveSkillFXData) return;
  if (!targets.empty()) mActiveSkill.target = targets[0];
  StartSkillFX(success ? mActiveSkillFXData->onSuccessfulSkillExecutedRefs : mActiveSkillFXData->onFailedSkillExecutedRefs,
               ByItself);
}

/// Played in the moment when the skill hits, whether it was a shot or a strike.
void FXController::OnSkillReceived(int skillId, bool isAffected) {
  const SkillDef* skill = Monster()->CurrentBattle()->tables().SkillDefs[skillId];
  const SkillFXData* data = skill && isAffected ? mEffects->GetSkillFxByName(skill->fxName) : nullptr;
  if (data) PlayBattleSound(data->successExecutionSfxRef, Monster()->IsInLocalTeam(), PitchOf(skill));
}

void FXController::OnDamageReceived(const DamageEventData& event) {
  if (event.HasFlag(DamageFlags::Interrupted))
    for (size_t i = 0; i < mActiveSkillFX.size(); i++) mActiveSkillFX[i]->OnStop();
  if (!event.HasFlag(DamageFlags::Dodged)) return;
  const DefinitionTables& tables = Monster()->CurrentBattle()->tables();
  if (event.HasFlag(DamageFlags::FromSkill)) {
    const SkillDef* skill = tables.SkillDefs[event.skillOrBuffId];
    if (const SkillFXData* data = skill ? mEffects->GetSkillFxByName(skill->fxName) : nullptr)
      PlayBattleSound(data->failedExecutionSfxRef, Monster()->IsInLocalTeam());
  } else if (event.HasFlag(DamageFlags::FromBuff)) {
    const BuffDef* buff = tables.BuffDefs[event.skillOrBuffId];
    if (const BuffFXData* data = buff ? mEffects->GetBuffFxByName(buff->fxName) : nullptr)
      PlayBattleSound(data->failedExecutionSfxRef, Monster()->IsInLocalTeam());
  }
}

// --- What the battle's rules ask for ---

void FXController::PlaySkillFX(const SkillControllerBase& skill, StateTags state) {
  const SkillFXData* data = mEffects->GetSkillFxByName(skill.SkillDefinition() ? skill.SkillDefinition()->fxName : "");
  if (!data || (state != StateTags::CAST && state != StateTags::ATTACK)) return;
  for (const Template& effect : state == StateTags::CAST ? data->castEnterRefs : data->attackExitRefs)
    Start(effect, CauseOf(skill), ByItself, mActiveSkillFX);
  if (state == StateTags::CAST) PlaySound(data->castEnterSfxRef, PitchOf(skill.SkillDefinition().get()));
}

void FXController::PlaySkillSuccessFX(const SkillControllerBase& skill) {
  const SkillFXData* data = mEffects->GetSkillFxByName(skill.GetFxName());
  if (!data || data == mActiveSkillFXData) return;  // the skill itself has already shown it
  for (const Template& effect : data->onSuccessfulSkillExecutedRefs) Start(effect, CauseOf(skill), ByItself, mActiveSkillFX);
}

void FXController::Skill_PlayCustomFX(const std::string& customFXName) {
  if (!mActiveSkillFXData) return;
  for (const Template& effect : mActiveSkillFXData->onCustomEventProduced)
    if (effect->nodes[0].name == customFXName) Start(effect, mActiveSkill, ByItself, mActiveBuffsFX);
}

// --- Sounds ---

void FXController::PlaySound(const SoundClipReference& sound, float pitch) const {
  if (!sound.empty()) PlayBattleSound(sound, !Monster()->IsInLocalTeam(), pitch);
}

/// Plays a sound until the state ends. It replaces the last one.
void FXController::PlayStateSound(const SoundClipReference& sound) {
  if (mStateSound) mStateSound->Stop();
  mStateSound = sound.empty() ? Ref<Source>() : PlayBattleSound(sound, !Monster()->IsInLocalTeam());
}
