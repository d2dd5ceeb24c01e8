#pragma once
#include "engine/objects/Component.h"

/// Lets the source on its object follow the player's sound volume.
class AudioMixerFixer : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(AudioMixerFixer, Component)
};

/// After a change of the loudspeakers, asks the new ones to answer quickly.
class AudioConfigurationWatcher : public Component {
 protected:
  void OnStart() override;
  COMPONENT(AudioConfigurationWatcher, Component)
};
