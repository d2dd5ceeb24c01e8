#include "game/ui/home/slots/UIAdChestSlot.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/base/DataUtils.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"

namespace {
std::shared_ptr<const ChestDef> AdChestDefFor(int arenaLevel) {
  for (const ChestDef& def : Tables().ChestDefs)
    if (def.chestType == "ad" && def.arenaLevel == arenaLevel) return Tables().ChestDefs.Share(def.id);
  LogWarning("There is no chest for advertisements in arena {}", arenaLevel);
  return nullptr;
}
}  // namespace

void UIAdChestSlot::OnCreate() {
  for (const Ref<Object>& panel : {m_emptyStatePanel, m_lockedStatePanel, m_disabledStatePanel, m_loadingPanel})
    panel->SetActive(false);
  m_buttonComponent->SetEnabled(false);
  Show(m_userData->IsInTheTutorial() ? m_disabledStatePanel : m_loadingPanel);
}

void UIAdChestSlot::Show(const Ref<Object>& panel) {
  if (m_shown == panel) return;
  if (m_shown) m_shown->SetActive(false);
  m_shown = panel;
  m_shown->SetActive(true);
}

void UIAdChestSlot::Initialize() {
  if (m_chestData && m_chestData->ChestDef->arenaLevel == m_userData->ArenaLevel) return;
  std::shared_ptr<const ChestDef> def = AdChestDefFor(m_userData->ArenaLevel);
  if (!def) return Show(m_disabledStatePanel);
  m_chestData = std::make_shared<ChestData>();
  m_chestData->Type = ChestType::ad;
  m_chestData->ChestDef = def;
  m_lockedStatePanel->Find("Sprite")->Get<Image>()->SetSprite(GetSpriteForChest(def->sprite));
  if (!m_initialized) WaitForService().Forget();
}

Task<> UIAdChestSlot::WaitForService() {
  constexpr double retrySeconds = 20;
  Show(m_loadingPanel);
  while (!m_initialized) {
    m_initialized = co_await m_rewardedAdService->InitializationTask();
    if (m_initialized) co_return;
    co_await RealSeconds(retrySeconds);
    co_await m_rewardedAdService->Initialize();
  }
}

void UIAdChestSlot::OnUpdate(float) {
  if (!m_initialized) return;
  int count = int(m_rewardedAdService->GetAvailableAdChestsCount());
  if (count != m_shownCount) {
    m_shownCount = count;
    m_nextTexts = 0;
    if (count > 0) Show(m_lockedStatePanel);
    m_buttonComponent->SetEnabled(count > 0);
    m_availableChestsCounterText->Below<Label>(true)->SetText(std::to_string(count));
  }
  if (count > 0 || Time().game < m_nextTexts) return;
  m_nextTexts = Time().game + 1;
  TimeSpan left = m_rewardedAdService->GetTimeLeftToGetAnotherChest();
  Show(left.ticks > 0 ? m_emptyStatePanel : m_loadingPanel);  // without a time, the backend hasn't told it yet
  m_nextChestTimeLeft->SetText(FormatRushTime(left));
}

void UIAdChestSlot::OnClick() {
  if (m_shownCount > 0) m_uiFacade->OpenChestActionsPopup(m_chestData, object);
}
