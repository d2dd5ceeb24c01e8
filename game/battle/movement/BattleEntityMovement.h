#pragma once
#include "engine/base/Signal.h"
#include "game/battle/movement/MovementDef.h"
#include "game/records/tables/MonsterDef.h"
#include "game/records/tables/MovementParams.h"

class BattleEntity;
class MonsterController;

/// The run of a monster to its target, in hops along z. The last hop ends where the two touch.
class BattleEntityMovement : public Owner {
 public:
  static constexpr float INTERSECTION_AMOUNT = 0.1f;  // units by which the two overlap at the end
  Signal<> OnJumpStartedEvent;
  Signal<> OnJumpEndedEvent;

  /// Runs in steps, as the monster's race does.
  explicit BattleEntityMovement(const MonsterMovementParams& steps);
  /// Reaches the target in one leap.
  explicit BattleEntityMovement(const MovementParams& charge);

  /// Begins the run. It follows the target, and may be called again for another one.
  void InitializeMovement(Vec3 monsterPosition, MonsterController& monster, const BattleEntity& newTarget);
  Ref<const BattleEntity> target;
  /// Gives the present place, and then lets time pass.
  Vec3 GetPosition(float seconds);

 private:
  enum class MovementState { JUMPING, WAITING };
  void CalculateNextStep(Vec3 from);
  float WayFrom(float z) const;

  const MovementDef* m_movementDef;
  MonsterMovementParams m_params;
  Ref<MonsterController> m_monster;
  MovementState m_movementState = MovementState::JUMPING;
  Vec3 m_from{0}, m_to{0};  // where the present step begins and ends
  float m_height = 0;
  float m_duration = 0;
  float m_time = 0;  // seconds since the present step or pause began
};
