#include "game/base/classes.h"

#include "engine/animation/Animation.h"
#include "engine/audio/Source.h"
#include "engine/objects/Classes.h"
#include "game/base/AudioComponents.h"
#include "game/base/Contexts.h"
#include "game/base/LoadingScreenManager.h"

void RegisterBaseClasses() {
  RegisterAudio();
  RegisterAnimation();
  RegisterClasses<ProjectContext, SceneContext, ObjectContext, LoadingScreenManager, PlaySound>();
}
