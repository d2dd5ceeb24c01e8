#pragma once
#include "engine/animation/Tween.h"

class BattleView;

/// Beside a trainer of the arena: stands where the monster of its side leaves room for it, and walks there when another comes.
class BattleTrainerLocator : public Component {
 public:
  /// Walks before its monster and turns to the player, for the end.
  void StepForward();

 protected:
  void OnCreate() override;

 private:
  void Relocate();
  void WalkTo(Vec3 place);

  bool isOwn = true;  // the side of the device's player
  float tweenTime = 0.7f;
  Ease ease = Ease::InOutQuad;
  Vec3 endPlace{0}, endTurn{0};  // as its own place: beside the monster's
  Ref<BattleView> m_BattleView;
  bool m_hasArrived = false;  // its first place is taken at once
  Tween m_walk;
  COMPONENT(BattleTrainerLocator, Component, FIELDS(isOwn, tweenTime, ease, endPlace, endTurn) CALLS(StepForward))
};
