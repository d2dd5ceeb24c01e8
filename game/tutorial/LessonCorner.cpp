#include "game/tutorial/LessonCorner.h"

#include "game/ui/home/HomeScreen/UITutorialProgressPanel.h"

void LessonCorner::OnCreate() {
  size_t won = size_t(UITutorialProgressPanel::GetTutorialBattlesWonFromTutorialProgress(m_userData->tutorialStep));
  Quat turn = TurnAbout({0, 1, 0}, turns.at(std::min(won, turns.size() - 1)));
  for (const Ref<Object>& thing : around) {
    thing->transform.SetLocalPosition(turn * thing->transform.localPosition());
    thing->transform.SetLocalRotation(turn * thing->transform.localRotation());
  }
}
