#pragma once
#include "engine/objects/Object.h"

/// A point of a path that a WaypointFollower follows.
class Waypoint : public Component {
 public:
  Ref<Waypoint> next;  // is empty at the path's end
  COMPONENT(Waypoint, Component, FIELDS(next))
};

/// Moves from waypoint to waypoint, turns to the next one on the way, and stops at the last.
class WaypointFollower : public Component {
 public:
  void Play() { m_playing = true; }
  /// Returns to the place where it has begun.
  void Stop();

 protected:
  void OnStart() override;
  void OnUpdate(float seconds) override;

 private:
  float speed = 5;       // in metres per second
  float turnSpeed = 1;   // the share of the remaining turn that it does in a second
  float stopDst = 0.5f;  // when a waypoint is so near, it goes on to the next
  Ref<Waypoint> startPoint;
  Ref<Waypoint> m_curPoint;
  Vec3 m_startPos{0, 0, 0};
  bool m_playing = true;
  COMPONENT(WaypointFollower, Component, FIELDS(speed, turnSpeed, stopDst, startPoint) CALLS(Play, Stop))
};
