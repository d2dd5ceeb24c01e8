#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Hands drags of its object on to a scroll view, while the object itself isn't dragged. Its button isn't pressed meanwhile.
class UIDragBypass : public Component, public HandlesDrag {
 public:
  bool BypassingDrag() const { return m_bypassingDrag; }
  /// None: the nearest scroll view around it.
  const Ref<Object>& ParentHandler() const { return parentHandler; }
  void SetParentHandler(Ref<Object> handler) { parentHandler = handler; }

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  /// Nobody would tell it of the drag's end.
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
