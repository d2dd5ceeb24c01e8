#pragma once
#include "engine/ui/Label.h"

/// Shows advice on the loading screen, and changes it now and then, so that something moves even if the network is slow.
class LoadingAdvice : public Component {
 public:
  using Required = Neighbours<Label>;

 protected:
  void OnStart() override;
  void OnUpdate(float seconds) override;

 private:
  void Choose();
  size_t m_line = 0;
  float m_rest = 0;  // seconds until the next advice
  COMPONENT(LoadingAdvice, Component)
};
