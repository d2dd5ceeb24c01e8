#include "game/unused/AudioHelps.h"

#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "game/base/AudioManager.h"

void AudioMixerFixer::OnCreate() {
  if (Source* source = object->Get<Source>()) source->group = AudioManager::Instance().SoundGroup();
}

void AudioConfigurationWatcher::OnStart() {
  static constexpr int quickBuffer = 64;  // in samples
  Audio().deviceChanged.Connect(this, [](bool changed) {
    LogInfo("{}", changed ? "Device was changed" : "Reset was called");
    if (changed) Audio().Restart(quickBuffer);
  });
}
