#pragma once
#include "engine/ui/Image.h"

/// Hides the game behind a black picture once the system's error alert shows.
class NetworkErrorBlackScreen : public Component {
 public:
  using Required = Neighbours<Image>;

 protected:
  void OnStart() override;
  COMPONENT(NetworkErrorBlackScreen, Component)
};
