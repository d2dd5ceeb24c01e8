#pragma once
#include "engine/objects/Component.h"

/// Lets the source on its object follow the player's sound volume.
class AudioMixerFixer : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(AudioMixerFixer, Component)
};

/// Plays a sound by its name from an animation or a button.
class PlaySound : public Component {
 public:
  void PlayOneShot(std::string clipname);
  COMPONENT(PlaySound, Component, CALLS(PlayOneShot))
};

/// After a change of the loudspeakers, asks the new ones to answer quickly.
class AudioConfigurationWatcher : public Component {
 protected:
  void OnStart() override;
  COMPONENT(AudioConfigurationWatcher, Component)
};
