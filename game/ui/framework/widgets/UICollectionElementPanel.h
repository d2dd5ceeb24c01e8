#pragma once
#include <memory>

#include "engine/ui/Canvas.h"
#include "game/ui/framework/widgets/UIDragAndDrop.h"

/// Base of the data that a card of a collection shows.
struct CollectionDataBase {
  virtual ~CollectionDataBase() = default;
};
using CollectionData = std::shared_ptr<CollectionDataBase>;

/// Base of the cards in a collection: monsters, skills and skins. A drag across the list lifts the card, and a drag along the
/// list scrolls. A card of the pool stays there when it is dropped somewhere, as it is copied. Cards on a team's places are
/// exchanged. In a template this must come before UIDragBypass and UIDragAndDrop, as it switches them on and off.
class UICollectionElementPanel : public Component, public IReceiveDrop, public HandlesClick, public HandlesDrag {
 public:
  Signal<CollectionData> OnClickEvent;
  Signal<Ref<UICollectionElementPanel>> OnDragBegin, OnDragEnd;
  /// Sends what has changed places: after an exchange this card's new data, and then the other card's.
  Signal<CollectionData, CollectionData> OnDrop;

  /// Ends when the card shows the data.
  virtual Task<> SetData(CollectionData data);
  const CollectionData& Data() const { return m_data; }
  bool IsInPool() const { return m_home == poolRoot; }

  // The card's states, which change its opacity.
  bool IsLocked() const { return m_isLocked; }
  void SetAsLocked(bool setAlpha);
  /// The card can't be used before EnableInteraction() is called.
  void SetAsUnlocked();
  bool IsInteractable() const { return m_isInteractable; }
  void EnableInteraction();
  void DisableInteraction(bool setAlpha);
  void HideGraphics();
  void ShowGraphics();
  virtual void EnableAcceptDrop();
  virtual void DisableAcceptDrop();
  virtual void EnableDrag() { m_canBeDragged = true; }
  virtual void DisableDrag() { m_canBeDragged = false; }
  bool CloneElementOnDrop() const { return m_cloneElementOnDrop; }

  void OnReceiveDrop(Object& dropped) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;
  virtual bool AcceptsDropFrom(UICollectionElementPanel& /*dropped*/) { return true; }
  /// Whether the other object has the same parent.
  virtual bool IsSibling(const Object& other) const { return other.parent() == object->parent(); }
  virtual void OnClick(const PointerEvent&) {}
  virtual void OnSetAsLocked() {}
  virtual void OnSetAsUnLocked() {}
  virtual void OnEnableInteraction() {}
  virtual void OnDisableInteraction() {}

 private:
  float RestingAlpha() const { return m_isInteractable ? 1 : disabledAlpha; }
  void SetAlpha(float alpha);
  /// Either the card can be dragged, or the list around it.
  void LetDragsGoTo(bool card);

  Ref<Object> poolRoot;  // contains the cards from which the player can choose
  bool m_acceptsDropFromSibblings = true;
  bool m_cloneElementOnDrop = true;
  float disabledAlpha = 1;
  Ref<CanvasGroup> canvasGroup;  // if it isn't set, the one on its own object
  CollectionData m_data;
  Ref<Object> m_home;  // the card's container
  bool m_isLocked = false;
  bool m_isInteractable = false;
  bool m_canBeDragged = true;
  bool m_isHidden = false;
  COMPONENT(UICollectionElementPanel, Component,
            FIELDS(OnClickEvent, OnDragBegin, OnDragEnd, OnDrop, poolRoot, m_acceptsDropFromSibblings, m_cloneElementOnDrop,
                   disabledAlpha, canvasGroup))
};
