#pragma once
#include "engine/base/Signal.h"
#include "engine/ui/Canvas.h"

/// A panel that works only while its canvas shows. The CanvasCallbackManager above drives it. Starts hidden.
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

/// Tells the canvas behaviours below when this canvas is switched, and calls them in each frame while it is on.
class CanvasCallbackManager : public Component {
 public:
  using Required = Neighbours<Canvas>;

 protected:
  void OnCreate() override;
  void OnStart() override { Gather(); }  // before the first layout tells of the tree: the canvas may be on already
  void OnUpdate(float) override;

 private:
  void Gather();

  Ref<Canvas> mCanvas;
  std::vector<Ref<UICanvasBehaviour>> mChildrenToUpdate;
  bool mPrevCanvasEnabledState = false;
  COMPONENT(CanvasCallbackManager, Component)
};
