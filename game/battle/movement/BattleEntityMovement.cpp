#include "game/battle/movement/BattleEntityMovement.h"

#include "game/battle/monster/MonsterController.h"

BattleEntityMovement::BattleEntityMovement(const MonsterMovementParams& steps)
    : m_movementDef(&GetMovementDef(steps.curveName)), m_params(steps) {}

BattleEntityMovement::BattleEntityMovement(const MovementParams& charge)
    : BattleEntityMovement(MonsterMovementParams{charge.curveName, charge.flightTime, 0, 0, charge.curveMaxHeight, 14, 1}) {}

void BattleEntityMovement::InitializeMovement(Vec3 monsterPosition, MonsterController& monster, const BattleEntity& newTarget) {
  m_monster = &monster;
  target = &newTarget;
  CalculateNextStep(monsterPosition);
}

/// How far a monster at `z` must run until it overlaps its target a little. Negative towards −z.
float BattleEntityMovement::WayFrom(float z) const {
  float distance = target ? target->position.z - z : 0;
  if (std::abs(distance) <= 0.00001f) return 0;
  float room = (target->GetDepth() + m_monster->Body().Box().GetDepth()) / 2 - INTERSECTION_AMOUNT;
  return distance - std::copysign(room, distance);
}

void BattleEntityMovement::CalculateNextStep(Vec3 from) {
  float way = WayFrom(from.z);
  bool isLast = std::abs(way) < 1.8f * m_params.stepLength;
  float length = isLast ? std::abs(way) : m_params.stepLength;
  m_from = from;
  m_to = from + Vec3(0, 0, std::copysign(length, way));
  m_height = m_params.stepHeight * (isLast ? m_params.lastStepMultiplier : 1);
  m_duration = m_params.stepTime;
  if (isLast && m_params.stepLength > 0) m_duration *= std::clamp(length / m_params.stepLength, 0.25f, 1.0f);
  m_movementState = MovementState::JUMPING;
  m_time = 0;
  OnJumpStartedEvent();
}

Vec3 BattleEntityMovement::GetPosition(float seconds) {
  if (m_movementState == MovementState::WAITING) {
    Vec3 place = m_to;
    if (m_time >= m_params.waitBetweenSteps) CalculateNextStep(m_to);
    m_time += seconds;
    return place;
  }
  if (m_duration <= 0 || m_from.z == m_to.z) return m_to;
  if (m_time >= m_duration) {
    m_movementState = MovementState::WAITING;
    m_time = 0;
    OnJumpEndedEvent();
    return m_to;
  }
  float t = m_time / m_duration;
  m_time += seconds;
  float way = m_movementDef->curveZ.At(t), height = m_movementDef->curveY.At(t);
  return {0, m_params.heightOffset + m_from.y + height * m_height, m_from.z * (1 - way) + m_to.z * way};
}
