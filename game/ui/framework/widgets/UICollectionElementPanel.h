#pragma once
#include <memory>

#include "engine/ui/Canvas.h"
#include "game/ui/framework/widgets/UIDragAndDrop.h"

/// Base of what collection cells show.
struct CollectionDataBase {
  virtual ~CollectionDataBase() = default;
};
using CollectionData = std::shared_ptr<CollectionDataBase>;

/// Base of the cards of a collection: monsters, skills, skins. A drag that begins across the list takes the card up, one along
/// it scrolls. What a drop does follows from whether cards clone: those of a pool do, those on a team's places don't.
/// In a template it stands before the card's UIDragBypass and UIDragAndDrop, which it switches.
class UICollectionElementPanel : public Component, public IReceiveDrop, public HandlesClick, public HandlesDrag {
 public:
  Signal<CollectionData> OnClickEvent;
  Signal<Ref<UICollectionElementPanel>> OnDragBegin, OnDragEnd;
  /// What changed hands: on a swap this card's new data, then the other's.
  Signal<CollectionData, CollectionData> OnDrop;

  /// Done when the card shows it.
  virtual Task<> SetData(CollectionData data);
  const CollectionData& Data() const { return m_data; }
  bool IsInPool() const { return m_home == poolRoot; }

  // Its states; the opacity tells them.
  bool IsLocked() const { return m_isLocked; }
  void SetAsLocked(bool setAlpha);
  /// Stays without interaction until that is switched on again.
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
  /// Whether the other object lies in the same container.
  virtual bool IsSibling(const Object& other) const { return other.parent() == object->parent(); }
  virtual void OnClick(const PointerEvent&) {}
  virtual void OnSetAsLocked() {}
  virtual void OnSetAsUnLocked() {}
  virtual void OnEnableInteraction() {}
  virtual void OnDisableInteraction() {}

 private:
  float RestingAlpha() const { return m_isInteractable ? 1 : disabledAlpha; }
  void SetAlpha(float alpha);
  /// Either the card takes drags, or the list around it.
  void LetDragsGoTo(bool card);

  Ref<Object> poolRoot;  // the container of the cards that may be chosen from
  bool m_acceptsDropFromSibblings = true;
  bool m_cloneElementOnDrop = true;
  float disabledAlpha = 1;
  Ref<CanvasGroup> canvasGroup;  // none: the one on its own object
  CollectionData m_data;
  Ref<Object> m_home;  // its container
  bool m_isLocked = false;
  bool m_isInteractable = false;
  bool m_canBeDragged = true;
  bool m_isHidden = false;
  COMPONENT(UICollectionElementPanel, Component,
            FIELDS(OnClickEvent, OnDragBegin, OnDragEnd, OnDrop, poolRoot, m_acceptsDropFromSibblings, m_cloneElementOnDrop,
                   disabledAlpha, canvasGroup))
};
