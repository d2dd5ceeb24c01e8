#pragma once
#include "engine/ui/Label.h"

/// A line of advice on the loading screen. Another one comes now and then: on a slow line it is all that moves.
class LoadingAdvice : public Component {
 public:
  using Required = Neighbours<Label>;

 protected:
  void OnStart() override;
  void OnUpdate(float seconds) override;

 private:
  void Choose();
  size_t m_line = 0;
  float m_rest = 0;  // seconds until the next one
  COMPONENT(LoadingAdvice, Component)
};
