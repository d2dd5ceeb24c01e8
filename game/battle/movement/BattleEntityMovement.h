#pragma once
#include "engine/base/Signal.h"
#include "game/battle/movement/MovementDef.h"
#include "game/records/tables/MonsterDef.h"
#include "game/records/tables/MovementParams.h"

class BattleEntity;
class MonsterController;

/// One run of a monster to its target, in hops along z. The last one is as long as it takes for the two to touch.
class BattleEntityMovement : public Owner {
 public:
  static constexpr float INTERSECTION_AMOUNT = 0.1f;  // how far they overlap in the end
  Signal<> OnJumpStartedEvent;
  Signal<> OnJumpEndedEvent;

  /// In steps, as its race does.
  explicit BattleEntityMovement(const MonsterMovementParams& steps);
  /// In one leap.
  explicit BattleEntityMovement(const MovementParams& charge);

  /// Follows its target, which may be set anew at any time.
  void InitializeMovement(Vec3 monsterPosition, MonsterController& monster, const BattleEntity& newTarget);
  Ref<const BattleEntity> target;
  /// Where the monster is now; then that time passes.
  Vec3 GetPosition(float seconds);

 private:
  enum class MovementState { JUMPING, WAITING };
  void CalculateNextStep(Vec3 from);
  float WayFrom(float z) const;

  const MovementDef* m_movementDef;
  MonsterMovementParams m_params;
  Ref<MonsterController> m_monster;
  MovementState m_movementState = MovementState::JUMPING;
  Vec3 m_from{0}, m_to{0};  // of the current step
  float m_height = 0;
  float m_duration = 0;
  float m_time = 0;  // in the current step or wait
};
