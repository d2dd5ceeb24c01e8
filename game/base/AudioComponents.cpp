#include "game/base/AudioComponents.h"

#include "game/base/AudioManager.h"

void PlaySound::PlayOneShot(std::string clipname) { AudioManager::Instance().PlayOneShot(clipname); }
