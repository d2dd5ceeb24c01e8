#include "game/figures/monsters/AnimationEventListener.h"

#include "game/figures/monsters/MonsterView.h"

void AnimationEventListener::OnAnimationEventProduced(std::string name) {
  auto* monster = object->Above<MonsterView>();
  if (monster && monster->Sees(*object)) monster->AnimationEventProduced(name);
}
