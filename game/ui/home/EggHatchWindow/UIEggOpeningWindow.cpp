#include "game/ui/home/EggHatchWindow/UIEggOpeningWindow.h"

#include "engine/base/Threads.h"
#include "game/base/AudioManager.h"
#include "game/base/GameEvents.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

Task<> UIEggOpeningWindow::OnOpen() {
  m_isOpen = true;
  m_isThere = false;
  rewardText->SetText("");
  m_egg->SetSprite(GetSpriteForEgg(m_eggHatchWindowModel->EggData ? m_eggHatchWindowModel->EggData->EggDef->Sprite : "egg_rare"));
  GameEvents().OnEggWindowStartedEvent();
  m_hatching = Hatch();
  return DoneTask();
}

Task<> UIEggOpeningWindow::Hatch() {
  Task<std::shared_ptr<const OpenEggResult>> opening = m_eggHatchWindowModel->EggHatchTask;
  co_await m_film->PlayToEnd("Land");
  m_film->Play("Rock");
  std::shared_ptr<const OpenEggResult> result = co_await opening;
  if (result && !result->success) UISystem::ShowToast(GetLocalizedValue(result->excuse));
  std::shared_ptr<MonsterData> monster =
      result && result->Monster ? m_userData->FindMonster(result->Monster->ItemInstanceId) : nullptr;
  const MonsterDef* def = monster ? Tables().MonsterDefs[monster->monsterRaceID] : nullptr;
  if (!def) co_return TriggerClose();
  std::string name = def->name;
  bool isThere = co_await m_monster->SetMonster(monster->SelectedSkinData, SpriteOrientation::FRONT);
  if (!isThere) co_return TriggerClose();
  m_audio->PlayOneShot("EvolutionOrHatch", 1, true);
  rewardText->SetText(GetLocalizedValueFormat("EggOpenText", name));
  AnalyticsEvents().EggOpened();
  co_await m_film->PlayToEnd("Hatch");
  m_isThere = true;  // from now on a tap closes the window, as the player has seen the monster
  co_await Seconds(lifeTime);
  TriggerClose();
}

void UIEggOpeningWindow::OnMonsterAppeared() { m_monster->PlayMonsterViewSound("Spawn"); }

void UIEggOpeningWindow::OnPointerClick(const PointerEvent&) {
  if (m_isThere) TriggerClose();
}

void UIEggOpeningWindow::OnClose() {
  if (!std::exchange(m_isOpen, false)) return;
  m_hatching.Stop();
  m_monster->Hide();
  Post(Ref<UIEggOpeningWindow>(this), [](UIEggOpeningWindow&) {
    GameEvents().OnEggWindowEndedWithoutFadeOutEvent();
    GameEvents().OnEggWindowEndedEvent();
    GameEvents().TryShowingRateUsPopup();
  });
}
