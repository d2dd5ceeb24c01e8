#pragma once
#include "engine/base/Time.h"
#include "engine/objects/Object.h"

/// Reports to analytics where the loading screen doesn't go on, each place only once. It belongs to the game manager's object.
class StuckInLoadScreenWatcher : public Component {
 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  float stuckTimeThresoldInSeconds = 1.5f;
  float m_lastLoadingProgressValue = 0;
  double m_lastLoadingProgressChangeTime = Time().game;
  float m_lastAlertedValue = -1;
  COMPONENT(StuckInLoadScreenWatcher, Component, FIELDS(stuckTimeThresoldInSeconds))
};
