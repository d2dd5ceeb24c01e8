#include "game/unused/WaypointFollower.h"

void WaypointFollower::OnStart() {
  m_startPos = object->transform.position();
  m_curPoint = startPoint;
}

void WaypointFollower::Stop() {
  m_playing = false;
  m_curPoint = startPoint;
  object->transform.SetPosition(m_startPos);
}

void WaypointFollower::OnUpdate(float seconds) {
  if (!m_playing || !m_curPoint) return;
  Transform& transform = object->transform;
  Vec3 way = m_curPoint->object->transform.position() - transform.position();
  if (Vec3 direction = Normalized(way); direction != Vec3(0))
    transform.SetRotation(LerpTurn(transform.rotation(), LookRotation(direction), Clamp01(seconds * turnSpeed)));
  transform.SetPosition(transform.position() + transform.forward() * speed * seconds);
  if (glm::length(way) <= stopDst) m_curPoint = m_curPoint->next;
}
