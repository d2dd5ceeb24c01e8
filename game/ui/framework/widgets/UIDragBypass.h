#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Lets a drag on its object move the scroll view around it, unless the object itself can be dragged. The object's button isn't
/// clicked then.
class UIDragBypass : public Component, public HandlesDrag {
 public:
  bool BypassingDrag() const { return m_bypassingDrag; }
  /// If it isn't set, this is the nearest scroll view above.
  const Ref<Object>& ParentHandler() const { return parentHandler; }

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  /// Ends the drag, as a disabled component doesn't hear of its end.
  void OnDisable() override;

 private:
  /// Whether the object itself can be dragged, so that this does nothing.
  bool IsIdle() const;
  void Pass(const PointerEvent& event);

  Ref<Object> parentHandler;
  std::vector<Ref<Component>> m_switchedOff;  // were switched off by this drag
  bool m_bypassingDrag = false;
  COMPONENT(UIDragBypass, Component, FIELDS(parentHandler))
};
