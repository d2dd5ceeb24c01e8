#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Takes what is let go over its object or anything below.
class IReceiveDrop {
 public:
  virtual void OnReceiveDrop(Object& dropped) = 0;

 protected:
  ~IReceiveDrop() = default;
};

/// Lets people pick its object up and drop it elsewhere. Afterwards it lies where it was; what a drop means is up to who
/// receives it.
class UIDragAndDrop : public Component, public HandlesDrag, public HandlesClick {
 public:
  /// The object, still in the air, and what lies below the pointer, if anything.
  Signal<Ref<Object>, Ref<Object>> onEndDrag;

  bool BeingDragged() const { return m_isBeingDragged; }
  /// Keeps its place among its neighbours while it is in the air.
  const Ref<Object>& Placeholder() const { return m_placeholder; }
  const Ref<Object>& OriginalParentTransform() const { return m_originalParent; }
  /// Puts it back; the rest of the gesture does nothing.
  void CancelDrag();

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override {}  // not for those around it either

 protected:
  void OnCreate() override { m_originalParent = object->parent(); }
  void OnDisable() override;

 private:
  void PickUp(const PointerEvent& event);
  void PutBack();
  void MakePlaceholder();

  Ref<Object> m_parentScreen;               // it lies on top of this while it is dragged; none: the nearest canvas
  float m_longPressDistanceThreshold = 10;  // pixels
  Ref<Object> m_placeholder;
  Ref<Object> m_originalParent;
  RectValues m_originalPlace;
  Vec3 m_originalScale{1, 1, 1};
  bool m_isBeingDragged = false;
  bool m_dragCancelled = false;  // in this gesture
  COMPONENT(UIDragAndDrop, Component, FIELDS(onEndDrag, m_parentScreen, m_longPressDistanceThreshold))
};
