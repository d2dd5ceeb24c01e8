#pragma once
#include "engine/animation/ClipRun.h"
#include "engine/animation/Moving.h"

/// Directs a scene: its clip moves and switches objects anywhere in it, and calls their operations, as Horn.Play.
class Timeline : public Moving {
 public:
  float initialTime = 0;  // where Play() begins

  void Play();
  void Stop() { m_run.Stop(); }
  bool Playing() const { return m_run.Playing(); }
  /// In seconds.
  float duration() const { return m_clip ? m_clip->length : 0; }
  float time() const { return m_run.time(); }
  /// Shows that time at once; what the clip would have called until then is left out. Playing goes on from there.
  void SetTime(float seconds);
  void Step(float seconds) override { m_run.Step(*object, seconds); }

 protected:
  Turn turn() const override { return Turn::Timelines; }

 private:
  Asset<Clip> m_clip;
  ClipRun m_run{Reach::World};
  COMPONENT(Timeline, Moving, FIELDS(initialTime) NAMED(m_clip, "clip") CALLS(Play, Stop))
};
