#include "game/figures/monsters/MonsterViewRenderController.h"

#include "engine/objects/World.h"

Task<bool> MonsterViewRenderController::SetMonster(MonsterSkinData skin, SpriteOrientation orientation) {
  Latest::Ticket mine = m_newest.Begin();
  const MonsterSkinData* shown = m_monsterView ? &m_monsterView->GetMonsterSkinData() : nullptr;
  if (shown && shown->monsterRaceId == skin.monsterRaceId && shown->skinId == skin.skinId) {
    if (*shown != skin) m_monsterView->UpdateCustomization(skin);
    if (orientation != m_currentOrientation) Turn(orientation);  // Turn() would frame it anew, maybe in the middle of a jump
    co_return true;
  }
  m_currentOrientation = orientation;
  if (m_monsterView) world().Destroy(m_monsterView->object);
  UnloadAllSkinPrefabs();  // so that a player who looks at many monsters doesn't fill the memory
  Ref<MonsterView> made = co_await MonsterView::Create(std::move(skin), stand);
  if (!mine && made) world().Destroy(made->object);
  if (!mine || !made) co_return false;
  m_monsterView = made;
  made->RemoveShadow();
  made->ShowSprite();
  Turn(m_currentOrientation);  // the player may have turned it before it was there
  co_return true;
}

void MonsterViewRenderController::Turn(SpriteOrientation orientation) {
  m_currentOrientation = orientation;
  if (!m_monsterView) return;
  m_monsterView->SetOrientation(orientation);
  picture->SetFigure(m_monsterView->object);
}

void MonsterViewRenderController::FlipOrientation() {
  Turn(m_currentOrientation == SpriteOrientation::FRONT ? SpriteOrientation::BACK : SpriteOrientation::FRONT);
}

void MonsterViewRenderController::PlayMonsterViewSound(const std::string& soundName) {
  if (m_monsterView) m_monsterView->PlaySound(soundName);
}

void MonsterViewRenderController::AnimateMonster(const std::string& animationName) {
  if (m_monsterView) m_monsterView->PlayAnimation(animationName);
}

void MonsterViewRenderController::Hide() {
  m_newest.Begin();  // a monster that is still being loaded isn't wanted any more
  if (m_monsterView) world().Destroy(m_monsterView->object);
}
