#pragma once
#include <optional>

#include "engine/animation/Clip.h"
#include "engine/animation/Pose.h"

/// A clip that one object plays.
class ClipRun {
 public:
  explicit ClipRun(Reach reach = Reach::Tree) : m_reach(reach) {}
  /// The first step shows the beginning, or what follows that share of its length.
  void Start(Asset<Clip> clip, bool loop, float share = 0);
  void Stop() { m_playing = false; }
  /// Moves on, shows where it is, and makes the calls that it passes.
  void Step(Object& player, float seconds);
  void Show(Object& player, const Clip& clip, float time);

  bool Playing() const { return m_playing; }
  const Asset<Clip>& clip() const { return m_clip; }
  float time() const { return m_clock.time(); }

 private:
  Pose& PoseOf(Object& player);
  Reach m_reach;
  Asset<Clip> m_clip;
  ClipClock m_clock;
  std::optional<Pose> m_pose;
  std::vector<int> m_slots;  // of its tracks
  bool m_playing = false;
  bool m_begun = false;
};
