#pragma once
#include "engine/objects/Object.h"
#include "game/base/GameConfig.h"

namespace OnlineSimulator {
/// Makes the scene ask for the backend's test variant.
class ProgressSimulatorOnline : public Component {
 protected:
  void OnCreate() override { GameConfig::ONLINE_SERVICE_NAME = GameConfig::TEST_SERVICE_NAME; }
  COMPONENT(ProgressSimulatorOnline, Component)
};
}  // namespace OnlineSimulator
