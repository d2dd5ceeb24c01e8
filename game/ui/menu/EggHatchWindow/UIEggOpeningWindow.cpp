#include "game/ui/menu/EggHatchWindow/UIEggOpeningWindow.h"

#include <algorithm>

#include "engine/base/Threads.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/GameEvents.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/figures/monsters/MonsterView.h"

Task<> UIEggOpeningWindow::OnOpen() {
  m_isOpen = true;
  m_isThere = false;
  rewardText->SetText("");
  m_egg->SetSprite(PictureOfEgg());
  GameEvents().OnEggWindowStartedEvent();
  m_film->Play("Rock");
  m_hatching = Hatch();
  return DoneTask();
}

/// The one that hatches; one that came out of a chest shows as a surprise.
Asset<Sprite> UIEggOpeningWindow::PictureOfEgg() const {
  std::string id = m_userData->EggUnlocking ? m_userData->EggUnlocking->ItemUID : "";
  auto egg = std::ranges::find(m_userData->Eggs, id, [](auto& own) { return own->ItemInstanceId; });
  return GetSpriteForEgg(egg != m_userData->Eggs.end() && !m_eggHatchWindowModel->EggHatchTask.Done() ? (*egg)->EggDef->Sprite
                                                                                                      : "egg_rare");
}

Task<> UIEggOpeningWindow::Hatch() {
  constexpr double rockSeconds = 1.6;
  Task<std::shared_ptr<const OpenEggResult>> opening = m_eggHatchWindowModel->EggHatchTask;
  Wait rocking = Seconds(rockSeconds);
  co_await rocking;
  std::shared_ptr<const OpenEggResult> result = co_await opening;
  std::shared_ptr<MonsterData> monster =
      result && result->Monster ? m_userData->FindMonster(result->Monster->ItemInstanceId) : nullptr;
  const MonsterDef* def = monster ? Tables().MonsterDefs[monster->monsterRaceID] : nullptr;
  if (!def) co_return TriggerClose();  // whoever asked the backend has told why
  std::string name = def->name;
  Task<Ref<MonsterView>> making = MonsterView::Create(monster->SelectedSkinData, m_place);
  Ref<MonsterView> view = co_await making;
  if (!view) co_return TriggerClose();
  m_monster = view->object;
  view->ShowSprite();
  mMonsterViewImage->SetFigure(m_monster);
  AudioManager::Instance().PlayOneShot("EvolutionOrHatch", 1, true);
  rewardText->SetText(GetLocalizedValueFormat("EggOpenText", name));
  AnalyticsEvents().EggOpened();
  Task<> film = m_film->PlayToEnd("Hatch");
  co_await film;
  m_isThere = true;
  Wait showing = Seconds(lifeTime);
  co_await showing;
  TriggerClose();
}

void UIEggOpeningWindow::OnMonsterAppeared() { m_isThere = true; }

void UIEggOpeningWindow::OnPointerClick(const PointerEvent&) {
  if (m_isThere) TriggerClose();
}

void UIEggOpeningWindow::OnClose() {
  if (!std::exchange(m_isOpen, false)) return;
  m_hatching.Stop();
  if (m_monster) world().Destroy(m_monster);
  Post(Ref<UIEggOpeningWindow>(this), [](UIEggOpeningWindow&) {
    GameEvents().OnEggWindowEndedWithoutFadeOutEvent();
    GameEvents().OnEggWindowEndedEvent();
    GameEvents().TryShowingRateUsPopup();
  });
}
