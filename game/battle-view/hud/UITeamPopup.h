#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/battle/BattleRecords.h"
#include "game/records/battle/MonsterDataInBattle.h"

class Player;
class UITeamPopup;

/// A monster on the bench, as a card. If it is dragged onto another card, the two change places. If it is dragged into the arena,
/// the monster fights.
class UITeamMonsterSlot : public Component, public HandlesDrag, public HandlesClick {
 public:
  /// The monster's slot in the team. The one in slot 0 fights, and has no card.
  int SlotIndex() const { return object->index() + 1; }
  void Initialize(Player& player, UITeamPopup& popup);
  void UpdateMonsterIcon();
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnUpdate(float) override;
  void OnDisable() override { DropCard(); }

 private:
  std::shared_ptr<MonsterDataInBattle> Monster() const;
  void ShowAvailability(ChangeAvailability availability);
  void DropCard();

  Ref<Canvas> card;  // everything that moves with the finger
  Ref<Image> faceIcon, hpBar, mpBar, styleIcon, frame;
  Ref<Object> alive, fallen, forcedUnavailableOverlay;
  Asset<Sprite> usable, unusable;
  Ref<Player> m_player;
  Ref<UITeamPopup> m_popup;
  std::optional<ChangeAvailability> m_prevChangeAvailability;
  bool m_isDragged = false;
  COMPONENT(UITeamMonsterSlot, Component,
            FIELDS(card, faceIcon, hpBar, mpBar, styleIcon, frame, alive, fallen, forcedUnavailableOverlay, usable, unusable))
};

/// The bench. The player's wishes only go to the server: the cards change when it has agreed.
class UITeamPopup : public Component {
 public:
  void Initialize(Player& player);
  Signal<bool> dragging;  // with true while a card is being moved
  void ElementDropped(const UITeamMonsterSlot& dragged, Object* receiver);

 private:
  void UpdateMonsterIcons();
  Ref<Player> m_player;
  std::vector<Ref<UITeamMonsterSlot>> m_monsterSlots;
  COMPONENT(UITeamPopup, Component)
};
