#pragma once
#include "engine/base/Time.h"
#include "engine/objects/Object.h"

/// On the game manager's object: tells analytics where the loading screen stands still, each place once.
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
