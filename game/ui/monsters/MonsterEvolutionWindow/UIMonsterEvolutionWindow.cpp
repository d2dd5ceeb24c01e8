#include "game/ui/monsters/MonsterEvolutionWindow/UIMonsterEvolutionWindow.h"

#include "game/base/AudioManager.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/ui/framework/layer/Toasts.h"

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
  m_styleBefore = changes->styleID;
  PrepareNext(*changes);
  Task<bool> coming = monster->SetMonster(changes->SelectedSkinData, SpriteOrientation::FRONT);
  Task<bool> evolving = m_evolveMonsterService->EvolveMonster(changes);
  Task<> arrival = film->PlayToEnd("Come");
  co_await coming;
  co_await arrival;
  m_audio->Play("EvolutionBegins", object, 1, 1, true);
  monster->AnimateMonster("Glow");
  co_await film->PlayToEnd("Gather");
  bool hasChanged = co_await WaitForAnswer(evolving);
  if (hasChanged) {
    evolutionText->SetText(GetLocalizedValueFormat("evolution_text", before, Tables().MonsterDefs[changes->monsterRaceID]->name));
    co_await film->PlayToEnd("Change");
  } else {
    monster->AnimateMonster("Idle");
    film->Play("Come", 0, 1);
    evolutionText->SetText(GetLocalizedValue("service_failed"));
  }
  m_isThere = true;  // from now on a tap closes the window, as the player has seen the new monster
  if (m_callback) std::exchange(m_callback, {})(hasChanged);
}

/// Loads the new monster's pictures and sounds before they are needed.
void UIMonsterEvolutionWindow::PrepareNext(const MonsterData& monster) {
  m_audio->Prepare({"EvolutionBegins", "EvolutionGlows", "EvolutionBursts"});
  const MonsterEvolutionDef* evolution = MonsterGrowth(monster).evolution;
  if (!evolution) return;
  MonsterSkinData next = monster.SelectedSkinData;
  next.monsterRaceId = evolution->evoMonsterRaceID;
  m_next = {LoadSkinPrefab(next, SpriteOrientation::FRONT), LoadSkinPrefab(next, SpriteOrientation::BACK)};
}

Task<bool> UIMonsterEvolutionWindow::WaitForAnswer(Task<bool> evolving) {
  Ref<Source> glowing;
  if (!evolving.Done()) {
    film->Play("Wait");
    glowing = m_audio->PlayLoop("EvolutionGlows", object);
  }
  bool hasChanged = co_await evolving;
  if (glowing) m_audio->FadeOutAudioSource(glowing, 0.3f);
  co_return hasChanged;
}

void UIMonsterEvolutionWindow::OnAnimationRequestsViewChange() {
  m_audio->Play("EvolutionBursts", object, 1, 1, true);
  ChangeView().Forget();
}

Task<> UIMonsterEvolutionWindow::ChangeView() {
  bool isThere = co_await monster->SetMonster(m_evolutionWindowModel->MonsterData->SelectedSkinData, SpriteOrientation::FRONT);
  if (isThere) monster->AnimateMonster("Emerge");
}

void UIMonsterEvolutionWindow::OnPointerClick(const PointerEvent&) {
  if (!m_isThere) return;
  TriggerClose();
  const BattleStyleDef* style = Tables().BattleStyleDefs[m_evolutionWindowModel->MonsterData->styleID];
  if (style && style->id != m_styleBefore) UISystem::ShowToast(GetLocalizedValue(style->description));
}

void UIMonsterEvolutionWindow::OnClose() {
  m_presenting.Stop();
  m_next = {};
  monster->Hide();
}
