#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/data/UserData.h"

/// Shows how many of the tutorial's battles the player has won.
class UITutorialProgressPanel : public Component {
 public:
  static int GetTutorialBattlesWonFromTutorialProgress(TutorialStep step);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void UpdateState();
  int maxAcademicBattles = 5;
  Ref<Label> counterText;
  Ref<Slider> progressBar;
  Ref<UserData> m_userData;
  COMPONENT(UITutorialProgressPanel, Component, FIELDS(maxAcademicBattles, counterText, progressBar) INJECTED(m_userData))
};
