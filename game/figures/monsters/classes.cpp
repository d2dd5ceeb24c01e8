#include "game/figures/monsters/classes.h"

#include "engine/objects/Classes.h"
#include "game/figures/monsters/AnimationEventListener.h"
#include "game/figures/monsters/MonsterView.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/figures/monsters/SecondarySprites.h"

void RegisterMonsterFigures() {
  RegisterClasses<MonsterView, AnimationEventListener, SecondarySprites, MonsterViewRenderController>();
}
