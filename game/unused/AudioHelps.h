#pragma once
#include "engine/objects/Component.h"

/// Gives the source on the same object the player's volume for sounds.
class AudioMixerFixer : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(AudioMixerFixer, Component)
};

/// When the loudspeakers have changed, asks the new ones for a short delay.
class AudioConfigurationWatcher : public Component {
 protected:
  void OnStart() override;
  COMPONENT(AudioConfigurationWatcher, Component)
};
