#include "game/battle-view/hud/UITeamPopup.h"

#include "engine/animation/Tween.h"
#include "game/base/AudioManager.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameIcons.h"
#include "game/data/MonsterHeads.h"

// --- The bench ---

void UITeamPopup::Initialize(Player& player) {
  m_player = &player;
  for (UITeamMonsterSlot* slot : object->AllBelow<UITeamMonsterSlot>(true)) {
    slot->Initialize(player, *this);
    m_monsterSlots.push_back(slot);
  }
  player.OnTeamChangedEvent.Connect(this, [this](int, int) { UpdateMonsterIcons(); });
  player.mMonstersAlive.changed.Connect(this, [this] { UpdateMonsterIcons(); });
  UpdateMonsterIcons();
}

void UITeamPopup::UpdateMonsterIcons() {
  for (const Ref<UITeamMonsterSlot>& slot : m_monsterSlots) slot->UpdateMonsterIcon();
}

void UITeamPopup::ElementDropped(const UITeamMonsterSlot& dragged, Object* receiver) {
  UITeamMonsterSlot* other = receiver ? receiver->Above<UITeamMonsterSlot>() : nullptr;
  if (!m_player || other == &dragged) return;  // the connection may break while a card is being dragged
  if (other && other->enabled()) return m_player->SwapMonster(dragged.SlotIndex(), other->SlotIndex());
  if (!other && !(receiver && receiver->Above<UITeamPopup>())) m_player->ChangeMonster(dragged.SlotIndex());
}

// --- One of its monsters ---

void UITeamMonsterSlot::Initialize(Player& player, UITeamPopup& popup) {
  m_player = &player;
  m_popup = &popup;
  m_prevChangeAvailability.reset();
}

std::shared_ptr<MonsterDataInBattle> UITeamMonsterSlot::Monster() const {
  return m_player->MonsterTeam().GetMonster(SlotIndex());
}

void UITeamMonsterSlot::UpdateMonsterIcon() {
  DropCard();
  std::shared_ptr<MonsterDataInBattle> monster = Monster();
  card->object->SetActive(monster != nullptr);
  if (!monster) return;
  bool isAlive = monster->curHP > 0;
  MonsterSkinData skin = monster->MonsterSkinDataActive;
  skin.monsterRaceId = monster->monsterRaceID;
  SetImageWithMonsterHead(faceIcon, skin).Forget();
  faceIcon->SetColor(isAlive ? Colour() : Colour{0, 0, 0, 1});
  alive->SetActive(isAlive);
  fallen->SetActive(!isAlive);
  hpBar->SetFillAmount(float(monster->curHP) / float(std::max(1, monster->maxHP)));
  mpBar->SetFillAmount(monster->curMP / float(std::max(1, monster->maxMP)));
  styleIcon->object->SetActive(monster->styleID >= 0);
  if (monster->styleID >= 0) styleIcon->SetSprite(GetSpriteForStyle(monster->styleID));
  m_prevChangeAvailability.reset();
}

void UITeamMonsterSlot::OnUpdate(float) {
  if (!m_player) return;
  ChangeAvailability availability = m_player->CanChangeMonster(SlotIndex());
  if (m_player->forcedInputEnabled.value_or(false)) availability = ChangeAvailability::AVAILABLE;
  if (m_prevChangeAvailability != availability) ShowAvailability(availability);
}

void UITeamMonsterSlot::ShowAvailability(ChangeAvailability availability) {
  m_prevChangeAvailability = availability;
  bool isBlocked =
      availability == ChangeAvailability::PREVENTED_BY_BUFF || availability == ChangeAvailability::PREVENTED_BY_SKILL;
  bool isLost = availability == ChangeAvailability::DEAD || availability == ChangeAvailability::NULL_MONSTER;
  forcedUnavailableOverlay->SetActive(isBlocked);
  frame->SetSprite(isLost ? unusable : usable);
  if (isLost) DropCard();
}

// --- Dragging ---

/// A tap shows what to do: the card jumps towards the arena, where the place for it lights up.
void UITeamMonsterSlot::OnPointerClick(const PointerEvent&) {
  if (m_isDragged || !card->object->activeSelf()) return;
  AudioManager::Instance().PlayOneShot("SelectUnselect");
  card->SetDrawOrder(200);
  m_popup->dragging(true);
  Tween(*this, 0, 1, 0.28f, [this](float way) { card->object->rect()->SetPosition(Vec2(-230, 70) * way); })
      .SetEase(Ease::OutQuad)
      .ThereAndBack()
      .Then([this] {
        if (!m_isDragged) m_popup->dragging(false), card->SetDrawOrder(0);
      });
}

void UITeamMonsterSlot::OnBeginDrag(const PointerEvent& event) {
  bool isLost =
      m_prevChangeAvailability == ChangeAvailability::DEAD || m_prevChangeAvailability == ChangeAvailability::NULL_MONSTER;
  if (!m_player || isLost) return;
  m_isDragged = true;
  AudioManager::Instance().PlayOneShot("SelectUnselect");
  card->SetDrawOrder(200);
  card->object->transform.SetLocalScale(1.15f);
  m_popup->dragging(true);
  OnDrag(event);
}

void UITeamMonsterSlot::OnDrag(const PointerEvent& event) {
  if (m_isDragged) card->object->transform.SetPosition(Vec3(event.position, 0));
}

void UITeamMonsterSlot::OnEndDrag(const PointerEvent& event) {
  if (!m_isDragged) return;
  DropCard();
  m_popup->ElementDropped(*this, event.below.Get());
}

/// Puts the card back into its place.
void UITeamMonsterSlot::DropCard() {
  if (!std::exchange(m_isDragged, false)) return;
  card->SetDrawOrder(0);
  card->object->transform.SetLocalScale(1);
  card->object->rect()->SetPosition({0, 0});
  m_popup->dragging(false);
}
