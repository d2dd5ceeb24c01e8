#pragma once
#include "engine/ui/Image.h"

/// Makes the screen black when the system's alert about an error appears.
class NetworkErrorBlackScreen : public Component {
 public:
  using Required = Neighbours<Image>;

 protected:
  void OnStart() override;
  COMPONENT(NetworkErrorBlackScreen, Component)
};
