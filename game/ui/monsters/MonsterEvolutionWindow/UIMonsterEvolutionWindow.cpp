#include "game/ui/monsters/MonsterEvolutionWindow/UIMonsterEvolutionWindow.h"

#include "game/base/AudioManager.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"

Task<> UIMonsterEvolutionWindow::OnOpen() {
  m_isThere = false;
  m_callback = std::exchange(m_evolutionWindowModel->Callback, {});
  evolutionText->SetText("");
  m_presenting = Present();
  return DoneTask();
}

Task<> UIMonsterEvolutionWindow::Present() {
  std::shared_ptr<MonsterData> changes = m_evolutionWindowModel->MonsterData;
  std::string before = Tables().MonsterDefs[changes->monsterRaceID]->name;
  Task<bool> coming = monster->SetMonster(changes->SelectedSkinData, SpriteOrientation::FRONT);
  Task<bool> evolving = m_evolveMonsterService->EvolveMonster(changes);
  Task<> stage = film->PlayToEnd("Come");
  co_await coming;
  co_await stage;
  AudioManager::Instance().PlayOneShot("EvolutionOrHatch", 1, true);
  monster->AnimateMonster("Glow");
  film->Play("Gather");
  Wait heartbeats = Seconds(1.8f);
  co_await heartbeats;
  bool hasChanged = co_await evolving;
  if (hasChanged) {
    evolutionText->SetText(GetLocalizedValueFormat("evolution_text", before, Tables().MonsterDefs[changes->monsterRaceID]->name));
    Task<> changed = film->PlayToEnd("Change");
    co_await changed;
  } else {
    monster->AnimateMonster("Idle");
    film->Play("Come", 0, 1);
    evolutionText->SetText(GetLocalizedValue("service_failed"));
  }
  m_isThere = true;  // a hasty tap before it would leave it unseen
  if (m_callback) std::exchange(m_callback, {})(hasChanged);
}

void UIMonsterEvolutionWindow::OnAnimationRequestsViewChange() { ChangeView().Forget(); }

Task<> UIMonsterEvolutionWindow::ChangeView() {
  Task<bool> coming = monster->SetMonster(m_evolutionWindowModel->MonsterData->SelectedSkinData, SpriteOrientation::FRONT);
  bool isThere = co_await coming;
  if (isThere) monster->AnimateMonster("Emerge");
}

void UIMonsterEvolutionWindow::OnPointerClick(const PointerEvent&) {
  if (m_isThere) TriggerClose();
}

void UIMonsterEvolutionWindow::OnClose() {
  m_presenting.Stop();
  monster->Hide();
}
