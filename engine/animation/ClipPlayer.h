#pragma once
#include "engine/animation/ClipRun.h"
#include "engine/animation/Moving.h"

/// What a clip does when it is over. Held, it stays as it is then.
enum class AtEnd { AsTheClipSays, Loop, Hold };
ENUM(AtEnd, AsTheClipSays, Loop, Hold)

/// Plays single clips by name, without a machine.
class ClipPlayer : public Moving {
 public:
  std::vector<Asset<Clip>> clips;  // the first is the default
  float speed = 1;
  AtEnd atEnd = AtEnd::AsTheClipSays;
  bool playOnEnable = false;  // the default one, from its start

  /// From its start; without a name the default one. False when there is no such clip.
  bool Play(std::string name = {});
  void Stop() { m_run.Stop(); }
  /// What was played last begins anew.
  void Rewind();
  bool Playing() const { return m_run.Playing(); }
  /// Shows a clip as it is after that share of its length, without playing it.
  void Show(std::string_view name, float share);

  bool Has(std::string_view name) const { return bool(FindClip(clips, name)); }
  /// Under another name, if one is given.
  void Add(Asset<Clip> clip, std::string name = {});
  /// Stops it if it is playing.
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
