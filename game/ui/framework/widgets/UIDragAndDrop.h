#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Gets objects that are dropped on its own object or one below.
class IReceiveDrop {
 public:
  virtual void OnReceiveDrop(Object& dropped) = 0;

 protected:
  ~IReceiveDrop() = default;
};

/// Lets players drag its object, and drop it on another one. Afterwards it returns to its place. The receiver decides what the
/// drop means.
class UIDragAndDrop : public Component, public HandlesDrag, public HandlesClick {
 public:
  /// Sends the object while it is still lifted, and what is below the pointer. The latter may be empty.
  Signal<Ref<Object>, Ref<Object>> onEndDrag;

  bool BeingDragged() const { return m_isBeingDragged; }
  /// An empty object that keeps the place among the neighbours while the object is lifted.
  const Ref<Object>& Placeholder() const { return m_placeholder; }
  const Ref<Object>& OriginalParentTransform() const { return m_originalParent; }
  /// Ends the drag, and puts the object back. The rest of the player's movement is ignored.
  void CancelDrag();

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override {}  // otherwise a click would also reach its parents

 protected:
  void OnCreate() override { m_originalParent = object->parent(); }
  void OnDisable() override;

 private:
  void PickUp(const PointerEvent& event);
  void PutBack();
  void MakePlaceholder();

  Ref<Object> m_parentScreen;               // the object is on top of this while it is dragged; the default is the nearest canvas
  float m_longPressDistanceThreshold = 10;  // in pixels
  Ref<Object> m_placeholder;
  Ref<Object> m_originalParent;
  RectValues m_originalPlace;
  Vec3 m_originalScale{1, 1, 1};
  bool m_isBeingDragged = false;
  bool m_dragCancelled = false;  // whether the present drag was cancelled
  COMPONENT(UIDragAndDrop, Component, FIELDS(onEndDrag, m_parentScreen, m_longPressDistanceThreshold))
};
