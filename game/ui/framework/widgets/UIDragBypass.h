#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Passes drags of its object on to a scroll view, unless the object itself is being dragged. Such a drag doesn't press the
/// object's button.
class UIDragBypass : public Component, public HandlesDrag {
 public:
  bool BypassingDrag() const { return m_bypassingDrag; }
  /// None: the nearest scroll view around it.
  const Ref<Object>& ParentHandler() const { return parentHandler; }

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  /// Ends the drag, as a disabled component isn't told of its end.
  void OnDisable() override;

 private:
  /// The object is dragged itself.
  bool IsIdle() const;
  void Pass(const PointerEvent& event);

  Ref<Object> parentHandler;
  std::vector<Ref<Component>> m_switchedOff;  // by this drag
  bool m_bypassingDrag = false;
  COMPONENT(UIDragBypass, Component, FIELDS(parentHandler))
};
