#pragma once
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/home/HomeScreen/HomeLandscape.h"
#include "game/ui/home/HomeScreen/HomeScreenController.h"
#include "game/ui/home/slots/UIAdChestSlot.h"
#include "game/ui/home/slots/UIChestSlot.h"
#include "game/ui/home/slots/UIDailyChestPanel.h"
#include "game/ui/home/slots/UIEggSlot.h"

/// The menu's first screen. It has the player's team, chests and eggs, and the button that begins a battle.
class UiHomeScreen : public Screen {
 public:
  void OnBattleButtonClicked() { m_homeScreenController->GoToBattle(); }
  void OnBotsToggleValueChanged(bool isOn) { m_homeScreenController->SetUserIgnoreBotsSetting(!isOn); }
  void UpdateEggSlot() { m_eggSlot->Initialize(); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void OnUserDataChanged();
  void ShowBotsToggle();

  std::vector<Ref<UIChestSlot>> m_battleChestSlots;  // are filled in this order
  Ref<UIAdChestSlot> m_adChestSlot;
  Ref<UIEggSlot> m_eggSlot;
  Ref<UIDailyChestPanel> m_dailyChestPanel;
  Ref<HomeLandscape> m_landscape;
  Ref<Object> m_botsTogglePanel;
  Ref<Toggle> m_botsToggleController;  // whether the player also wants to fight against bots
  Ref<Button> m_battleButton;
  Ref<Label> m_arenaNameText;
  Ref<UserData> m_userData;
  Ref<HomeScreenController> m_homeScreenController;
  COMPONENT(UiHomeScreen, Screen,
            FIELDS(m_landscape, m_battleChestSlots, m_adChestSlot, m_eggSlot, m_dailyChestPanel, m_botsTogglePanel,
                   m_botsToggleController, m_battleButton, m_arenaNameText) INJECTED(m_userData, m_homeScreenController)
                CALLS(OnBattleButtonClicked, OnBotsToggleValueChanged))
};
