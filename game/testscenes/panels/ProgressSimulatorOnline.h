#pragma once
#include "engine/objects/Object.h"
#include "game/base/GameConfig.h"

namespace OnlineSimulator {
/// Lets the scene use the test variant of the backend's client.
class ProgressSimulatorOnline : public Component {
 protected:
  void OnCreate() override { GameConfig::ONLINE_SERVICE_NAME = GameConfig::TEST_SERVICE_NAME; }
  COMPONENT(ProgressSimulatorOnline, Component)
};
}  // namespace OnlineSimulator
