#include "game/unused/SpriteChangeFX.h"

#include "game/figures/monsters/MonsterView.h"

void SpriteChangeFX::CustomStart() {
  if (CasterMonsterView()) CasterMonsterView()->ChangeToSecondarySprite(SpriteName);
}

void SpriteChangeFX::CustomStop() {
  MonsterView* monster = CasterMonsterView();
  if (monster && monster->IsUsingSprite(SpriteName)) monster->ChangeToMainSprite();
}
