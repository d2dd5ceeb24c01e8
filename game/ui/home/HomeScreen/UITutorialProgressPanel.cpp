#include "game/ui/home/HomeScreen/UITutorialProgressPanel.h"

#include "engine/base/Format.h"
#include "game/data/MainMenuManager.h"

int UITutorialProgressPanel::GetTutorialBattlesWonFromTutorialProgress(TutorialStep step) {
  int won = 0;
  for (TutorialStep after : {TutorialStep::OPEN_CHEST_1, TutorialStep::OPEN_CHEST_2, TutorialStep::OPEN_CHEST_3,
                             TutorialStep::OPEN_CHEST_4, TutorialStep::OPEN_CHEST_5})
    if (step >= after) won++;
  return won;
}

void UITutorialProgressPanel::OnEnable() {
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { UpdateState(); });
  UpdateState();
}
void UITutorialProgressPanel::OnDisable() { MainMenuManager::OnAllPlayerDataRetrievedEvent.Disconnect(this); }

void UITutorialProgressPanel::UpdateState() {
  int won = GetTutorialBattlesWonFromTutorialProgress(m_userData->tutorialStep);
  counterText->SetText(FormatText("{0}/{1}", won, maxAcademicBattles));
  progressBar->Show(float(won) / float(maxAcademicBattles));
}
