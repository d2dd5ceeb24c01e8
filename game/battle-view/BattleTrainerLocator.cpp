#include "game/battle-view/BattleTrainerLocator.h"

#include "engine/ui/Canvases.h"
#include "game/battle-view/BattleView.h"

namespace {
constexpr float closer = 0.78f;  // how much closer the trainer stands to the monster on a screen of 4:3

float Aspect() {
  Vec2 screen = TheCanvases().screen();
  return screen.x / std::max(screen.y, 1.f);
}
}  // namespace

void BattleTrainerLocator::OnCreate() {
  m_BattleView = object->Above<BattleView>();
  m_BattleView->OnTrainersShouldRelocate.Connect(this, &BattleTrainerLocator::Relocate);
}

void BattleTrainerLocator::Relocate() {
  const MonsterSkinDef* skin = m_BattleView->ShownSkin(isOwn ? 0 : 1);
  if (!skin) return;
  Vec3 place = isOwn ? skin->trainerRelativePosition_player : skin->trainerRelativePosition_enemy;
  if (isOwn) place.x *= Lerp(closer, 1.f, (Aspect() - 4 / 3.f) / (16 / 9.f - 4 / 3.f));  // else a narrow screen cuts it off
  if (!std::exchange(m_hasArrived, true)) return object->transform.SetLocalPosition(place);
  if (glm::length(place - object->transform.localPosition()) > 0.01f) WalkTo(place);
}

void BattleTrainerLocator::StepForward() {
  WalkTo(endPlace);
  TurnTo(*object, FromEuler(endTurn), tweenTime);
}

void BattleTrainerLocator::WalkTo(Vec3 place) {
  m_walk.Cancel();
  m_walk = MoveLocalTo(*object, place, tweenTime).SetEase(ease);
}
