#pragma once
#include "engine/objects/TemplateData.h"

/// Shows a part of the world behind a page of the gallery. It starts the timelines of both.
class SampleWorld : public Component {
 public:
  Template world;

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  Ref<Object> m_made;
  COMPONENT(SampleWorld, Component, FIELDS(world))
};

/// Lets a timeline decide what a monster or a figure does.
class SampleActor : public Component {
 public:
  /// Sets this parameter of the figure's machine, and resets all others. Without a machine, or for a state of the second layer,
  /// it plays the state with this name.
  void Do(std::string what);
  COMPONENT(SampleActor, Component, CALLS(Do))
};

/// Plays an intro that is followed by its loop, and single sounds.
class SampleSounds : public Component {
 public:
  std::string intro, loop;
  void PlaySound(std::string name);

 protected:
  void OnStart() override;

 private:
  COMPONENT(SampleSounds, Component, FIELDS(intro, loop) CALLS(PlaySound))
};
