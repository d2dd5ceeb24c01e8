#pragma once
#include "engine/animation/ClipRun.h"
#include "engine/animation/Moving.h"

/// What happens at the end of a clip. Hold: everything stays as it is then.
enum class AtEnd { AsTheClipSays, Loop, Hold };
ENUM(AtEnd, AsTheClipSays, Loop, Hold)

/// Plays single clips by name, without a machine.
class ClipPlayer : public Moving {
 public:
  std::vector<Asset<Clip>> clips;  // the first is the default
  float speed = 1;
  AtEnd atEnd = AtEnd::AsTheClipSays;
  bool playOnEnable = false;  // whether the default clip begins when this is switched on

  /// Plays a clip, and shows its start at once. Without a name it is the default one. False if there is no such clip.
  bool Play(std::string name = {});
  void Stop() { m_run.Stop(); }
  bool Playing() const { return m_run.Playing(); }
  /// Shows a clip as it is after that share of its length, without playing it.
  void Show(std::string_view name, float share);

  bool Has(std::string_view name) const { return bool(FindClip(clips, name)); }
  /// Adds a clip, under its own name or another one.
  void Add(Asset<Clip> clip, std::string name = {});
  /// Removes a clip, and stops it if it is being played.
  void Remove(std::string_view name);
  void Step(float seconds) override { m_run.Step(*object, seconds * speed); }

 protected:
  void OnEnable() override {
    Moving::OnEnable();
    if (playOnEnable) Play();
  }
  Turn turn() const override { return Turn::Clips; }

 private:
  ClipRun m_run;
  COMPONENT(ClipPlayer, Moving, FIELDS(clips, speed, atEnd, playOnEnable) CALLS(Play, Stop))
};
