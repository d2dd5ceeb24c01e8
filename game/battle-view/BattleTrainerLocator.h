#pragma once
#include "engine/animation/Tween.h"

class BattleView;

/// Places a trainer of the arena beside the monster, where that leaves room. When another monster comes, the trainer walks to the
/// new place.
class BattleTrainerLocator : public Component {
 public:
  /// Lets the trainer walk in front of the monster and turn to the player, at the end of the battle.
  void StepForward();

 protected:
  void OnCreate() override;

 private:
  void Relocate();
  void WalkTo(Vec3 place);

  bool isOwn = true;  // whether it belongs to the player who uses this device
  float tweenTime = 0.7f;
  Ease ease = Ease::InOutQuad;
  Vec3 endPlace{0}, endTurn{0};  // where the trainer stands at the end, beside the monster's place
  Ref<BattleView> m_BattleView;
  bool m_hasArrived = false;  // the trainer appears at the first place, and walks to all later ones
  Tween m_walk;
  COMPONENT(BattleTrainerLocator, Component, FIELDS(isOwn, tweenTime, ease, endPlace, endTurn) CALLS(StepForward))
};
