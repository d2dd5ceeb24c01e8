#include "game/battle-view/BattleTrainerLocator.h"

#include "engine/ui/Canvases.h"
#include "game/battle-view/BattleView.h"

namespace {
/// How far to the left the own trainer may stand, times the screen's width by its height. Beyond that the picture ends.
constexpr float reach = 1.66f;

float Aspect() {
  Vec2 screen = TheCanvases().screen();
  return screen.x / std::max(screen.y, 1.f);
}
}  // namespace

void BattleTrainerLocator::OnCreate() {
  m_BattleView = object->Above<BattleView>();
  m_BattleView->OnTrainersShouldRelocate.Connect(this, &BattleTrainerLocator::Relocate);
  Relocate();  // the monsters may be there already
}

void BattleTrainerLocator::Relocate() {
  const MonsterSkinDef* skin = m_BattleView->ShownSkin(isOwn ? 0 : 1);
  if (!skin) return;
  Vec3 place = isOwn ? skin->trainerRelativePosition_player : skin->trainerRelativePosition_enemy;
  if (isOwn) place.x = std::max(place.x, -reach * Aspect());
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
