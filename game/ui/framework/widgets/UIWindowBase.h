#pragma once
#include "engine/base/Signal.h"
#include "engine/ui/Canvas.h"

/// A simple window that code opens and closes by switching its canvas. Its objects always stay active.
class UIWindowBase : public Component {
 public:
  using Required = Neighbours<Canvas>;
  Signal<> OnOpen;
  Signal<> OnClose;
  virtual void Open();
  virtual void Close();

 protected:
  virtual void OnOpened() {}
  virtual void OnClosed() {}
  void OnDestroy() override;
  COMPONENT(UIWindowBase, Component, FIELDS(OnOpen, OnClose) CALLS(Open, Close))
};
