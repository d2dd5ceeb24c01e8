/*
 * Registers Source with the engine's classes, then the sound and mixer loaders.
 */
#include "engine/objects/Classes.h"

#include "engine/audio/Source.h"

void RegisterAudio() {
  RegisterClasses<Source>();
  RegisterSoundLoader();
  RegisterMixerLoader();
}
