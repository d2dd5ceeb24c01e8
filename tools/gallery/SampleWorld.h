#pragma once
#include "engine/objects/TemplateData.h"

/// Shows a part of the world behind a page of the gallery, and starts the timelines of both.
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

/// Lets a timeline say what a monster or a figure does.
class SampleActor : public Component {
 public:
  /// Switches that parameter of its machine on and all others off. Without a machine, or for a state of the second layer,
  /// it plays that state.
  void Do(std::string what);
  COMPONENT(SampleActor, Component, CALLS(Do))
};

/// Plays an intro that flows into its loop, and single sounds.
class SampleSounds : public Component {
 public:
  std::string intro, loop;
  void PlaySound(std::string name);

 protected:
  void OnStart() override;

 private:
  COMPONENT(SampleSounds, Component, FIELDS(intro, loop) CALLS(PlaySound))
};
