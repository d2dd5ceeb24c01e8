#pragma once
#include "engine/ui/Label.h"

/// A line of advice on the loading screen, another one each time that it shows.
class LoadingAdvice : public Component {
 public:
  using Required = Neighbours<Label>;

 protected:
  void OnStart() override;

 private:
  void Choose();
  COMPONENT(LoadingAdvice, Component)
};
