#include "game/ui/home/HomeScreen/UiHomeScreen.h"

#include "game/base/GameConfig.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"

Task<> UiHomeScreen::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { OnUserDataChanged(); });
  OnUserDataChanged();
  if (!MainMenuManager::DataRetrieved) {
    co_await MainMenuManager::WaitForAllPlayerDataRetrieved();
    OnUserDataChanged();
  }
  if (!m_userData->IsInTheTutorial()) m_battleButton->SetInteractable(true);
  ShowBotsToggle();
}

void UiHomeScreen::OnClose() { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

void UiHomeScreen::OnUserDataChanged() {
  if (!MainMenuManager::DataRetrieved) return;  // before that, the monsters' skins may not have been loaded
  m_landscape->Show();
  const RankDef* arena = Tables().RankDefs[m_userData->IsInTheTutorial() ? 0 : m_userData->ArenaLevel];
  m_arenaNameText->SetText(arena ? GetLocalizedValue(arena->localizedNameKey) : "");
  std::vector<std::shared_ptr<ChestData>> chests;
  for (auto& chest : m_userData->Chests)
    if (chest->Type == ChestType::Battle) chests.push_back(chest);
  for (size_t slot = 0; slot < m_battleChestSlots.size(); slot++)
    m_battleChestSlots[slot]->Initialize(slot < chests.size() ? chests[slot] : nullptr);
  m_dailyChestPanel->Initialize();
  if (!m_userData->IsInTheTutorial()) m_adChestSlot->Initialize();
  m_eggSlot->Initialize();
}

void UiHomeScreen::ShowBotsToggle() {
  bool mayChoose = m_userData->ableToIgnoreBots && GameConfig::DISABLE_BOTS_ALLOWED;
  m_botsTogglePanel->SetActive(mayChoose);
  if (mayChoose)
    m_botsToggleController->Show(!m_homeScreenController->GetUserIgnoreBotsSetting());
  else
    m_homeScreenController->SetUserIgnoreBotsSetting(false);
}
