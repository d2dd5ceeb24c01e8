#pragma once
#include "engine/base/Signal.h"
#include "engine/ui/Canvas.h"

/// Base of panels that only do something while their canvas is visible. The CanvasCallbackManager above calls them. At first the
/// canvas is switched off.
class UICanvasBehaviour : public Component {
 public:
  using Required = Neighbours<Canvas>;
  Signal<> OnCanvasEnabledEvent;
  Signal<> OnCanvasDisabledEvent;
  void BaseCanvasEnabled();
  void BaseCanvasDisabled();
  void BaseUpdateWithParentCanvasEnabled() { OnUpdateWithParentCanvasEnabled(); }

 protected:
  virtual void OnAwake() {}
  virtual void OnCanvasEnabled() {}
  virtual void OnCanvasDisabled() {}
  virtual void OnUpdateWithParentCanvasEnabled() {}
  void OnCreate() override;
  COMPONENT(UICanvasBehaviour, Component)
};

/// Tells the panels below it when its canvas is switched on or off, and calls them in each frame while it is on.
class CanvasCallbackManager : public Component {
 public:
  using Required = Neighbours<Canvas>;

 protected:
  void OnCreate() override;
  void OnStart() override { Gather(); }  // looks for the panels at once, as the canvas may already be on before the first layout
  void OnUpdate(float) override;

 private:
  void Gather();

  Ref<Canvas> mCanvas;
  std::vector<Ref<UICanvasBehaviour>> mChildrenToUpdate;
  bool mPrevCanvasEnabledState = false;
  COMPONENT(CanvasCallbackManager, Component)
};
