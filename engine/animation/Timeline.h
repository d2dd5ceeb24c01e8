#pragma once
#include "engine/animation/ClipRun.h"
#include "engine/animation/Moving.h"

/// Plays a clip that may move all objects of the scene, and call their operations: Horn.Play.
class Timeline : public Moving {
 public:
  float initialTime = 0;  // where Play() begins

  void Play();
  void Stop() { m_run.Stop(); }
  /// The length in seconds.
  float duration() const { return m_clip ? m_clip->length : 0; }
  float time() const { return m_run.time(); }
  void Step(float seconds) override { m_run.Step(*object, seconds); }

 protected:
  Turn turn() const override { return Turn::Timelines; }

 private:
  Asset<Clip> m_clip;
  ClipRun m_run{Reach::World};
  COMPONENT(Timeline, Moving, FIELDS(initialTime) NAMED(m_clip, "clip") CALLS(Play, Stop))
};
