#pragma once
#include "engine/objects/Object.h"

/// A place on a way that others follow.
class Waypoint : public Component {
 public:
  Ref<Waypoint> next;  // none at the end
  COMPONENT(Waypoint, Component, FIELDS(next))
};

/// Goes from waypoint to waypoint, turning toward the next one, and stays at the last.
class WaypointFollower : public Component {
 public:
  void Play() { m_playing = true; }
  /// Back to where it began.
  void Stop();

 protected:
  void OnStart() override;
  void OnUpdate(float seconds) override;

 private:
  float speed = 5;       // units a second
  float turnSpeed = 1;   // how much of the way to the new direction it turns in a second, as a share
  float stopDst = 0.5f;  // at this distance from a waypoint it goes on to the next
  Ref<Waypoint> startPoint;
  Ref<Waypoint> m_curPoint;
  Vec3 m_startPos{0, 0, 0};
  bool m_playing = true;
  COMPONENT(WaypointFollower, Component, FIELDS(speed, turnSpeed, stopDst, startPoint) CALLS(Play, Stop))
};
