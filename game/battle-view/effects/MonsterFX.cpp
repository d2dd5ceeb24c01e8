#include "game/battle-view/effects/MonsterFX.h"

#include "engine/animation/Animator.h"
#include "engine/base/Waits.h"
#include "engine/objects/World.h"
#include "game/battle-view/BattleView.h"
#include "game/battle-view/effects/BattleEffects.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

// --- Colours ---

void ColorChangeFX::CustomStart() {
  m_coloured = CasterMonsterView();
  if (m_coloured) m_tint = m_coloured->AddColorTint(color);
}

void ColorChangeFX::CustomStop() {
  if (m_coloured) m_coloured->RemoveColorTint(m_tint);
}

void SetOutlineFX::SetOutline(float blend) {
  const std::pair<std::string_view, PropertyValue> values[] = {{"_OutlineBlend", blend},
                                                               {"_OutlineColor", Outline_Color},
                                                               {"_Outline_Width", Outline_Width},
                                                               {"_Outline_uvDistortion", Outline_uvDistortion},
                                                               {"_Outline_uvNoiseTiling", Outline_uvNoiseTiling},
                                                               {"_Outline_uvNoiseScale", Outline_uvNoiseScale},
                                                               {"_Outline_TimeScale", Outline_uvTimeScale}};
  MonsterView* monster = animationTarget == AnimationTarget::CASTER ? CasterMonsterView() : TargetMonsterView();
  if (!monster) return;
  for (SpriteRenderer* picture : monster->object->AllBelow<SpriteRenderer>(true)) {
    if (picture->object->name != "Sprite") continue;
    for (const auto& [name, value] : values) picture->values.Set(name, value);
  }
}

// --- Movement ---

void FreezeAnimationFX::SetMoving(bool moves) {
  MonsterView* monster = CasterMonsterView();
  if (!monster) return;
  for (Animator* animator : monster->object->AllBelow<Animator>(true)) animator->SetEnabled(moves);
}

/// Waits until the end of the frame, as otherwise the monster's new state would play its own animation over it.
Task<> PlayAnimationFX::Play(std::string name, AnimationTarget who) {
  if (name.empty()) co_return;
  co_await EndOfFrame();
  MonsterView* monster = who == AnimationTarget::CASTER ? CasterMonsterView() : TargetMonsterView();
  if (monster) monster->object->Get<BattleMonsterView>()->PlayAnimation(name);
}

float PlayAnimationFX::SpeedOfState() const {
  const MonsterBuffs& buffs = Caster()->Buffs();
  switch (matchSpeedWithState) {
    case StateTags::CAST: return buffs.CastSpeed();
    case StateTags::MOVE: return buffs.MoveSpeed();
    case StateTags::ATTACK: return buffs.AttackSpeed();
    default: return 1;
  }
}

void PlayAnimationFX::CustomStart() {
  Play(onStartAnimation, animationTarget).Forget();
  MonsterView* monster = CasterMonsterView();
  if (!monster || matchSpeedWithState == StateTags::INIT) return;
  originalSpeedMultiplier = monster->GetAnimationSpeed();
  monster->SetAnimationSpeed(SpeedOfState());
}

void PlayAnimationFX::CustomStop() {
  MonsterView* monster = CasterMonsterView();
  if (monster && matchSpeedWithState != StateTags::INIT) monster->SetAnimationSpeed(originalSpeedMultiplier);
  if (monster && !onEndAnimation.empty()) monster->object->Get<BattleMonsterView>()->PlayAnimation(onEndAnimation);
}

void PlayAnimationFX::CustomMonsterStateChanged(StateTags state) {
  if (state == StateTags::IDLE) Play(onEnterIdleAnimation, AnimationTarget::CASTER).Forget();
  if (state == StateTags::CAST) Play(onEnterCastAnimation, AnimationTarget::CASTER).Forget();
}

void SpriteScaleFX::Scale(float scale) const {
  if (CasterMonsterView()) CasterMonsterView()->ScaleAbsolute(scale);
}

void SpriteScaleFX::CustomStart() {
  m_scaleStep = 1;
  Scale(scaleFactor);
}

void SpriteScaleFX::CustomRestart() {
  if (m_scaleStep != maxScaleStep) Scale(scaleFactor * float(++m_scaleStep));
}

void SpriteScaleFX::CustomStop() { Scale(1); }

// --- The arena and its camera ---

namespace {
BattleCameraController* CameraOf(const MonsterController* monster) {
  auto* battleView = monster ? dynamic_cast<BattleView*>(monster->CurrentBattle()->view.Get()) : nullptr;
  return battleView ? &battleView->camera() : nullptr;
}
}  // namespace

void CameraShakeFX::CustomStart() {
  if (BattleCameraController* camera = CameraOf(Caster())) camera->Shake(shakeDuration, shakeMagnitude);
}

void CameraShakeFX::CustomStop() {
  if (BattleCameraController* camera = CameraOf(Caster())) camera->StopShake();
}

void AutoCameraShake::OnEnable() {
  if (auto* camera = world().First<BattleCameraController>()) camera->Shake(shakeDuration, shakeMagnitude);
}

void SpawnedPrefab_PlayAnimationFX::CustomStart() {
  PooledEffect* shown = prefabRef ? effects().pool().FindLent(prefabRef) : nullptr;
  ClipPlayer* player = shown ? shown->object->Below<ClipPlayer>() : nullptr;
  if (player && !animationName.empty()) player->Play(animationName);
}
