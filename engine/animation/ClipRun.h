#pragma once
#include <optional>

#include "engine/animation/Clip.h"
#include "engine/animation/Pose.h"

/// A clip that one object plays.
class ClipRun {
 public:
  explicit ClipRun(Reach reach = Reach::Tree) : m_reach(reach) {}
  /// Begins a clip, at its start or at this share of its length. The first Step() shows this place.
  void Start(Asset<Clip> clip, bool loop, float share = 0);
  void Stop() { m_playing = false; }
  /// Moves on, shows how everything is at that time, and makes the calls that are due.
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
  std::vector<int> m_slots;  // for each track its slot in the Pose
  bool m_playing = false;
  bool m_begun = false;
};
