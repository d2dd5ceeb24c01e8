#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/UserData.h"

/// The slot for chests that the player gets for advertisements. Shows how many there are, or when the next one comes.
class UIAdChestSlot : public Component {
 public:
  /// Call this again when the player's data has changed.
  void Initialize();
  void OnClick();

 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

 private:
  Task<> WaitForService();
  void Show(const Ref<Object>& panel);

  Ref<Object> m_emptyStatePanel, m_lockedStatePanel, m_disabledStatePanel, m_loadingPanel;  // m_lockedStatePanel has a "Sprite"
  Ref<Button> m_buttonComponent;
  Ref<Label> m_nextChestTimeLeft;
  Ref<Object> m_availableChestsCounterText;  // contains the text
  std::shared_ptr<ChestData> m_chestData;    // null if there is no definition for it
  Ref<Object> m_shown;
  bool m_initialized = false;
  int m_shownCount = -1;
  double m_nextTexts = 0;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IRewardedAdService> m_rewardedAdService;
  COMPONENT(UIAdChestSlot, Component,
            FIELDS(m_emptyStatePanel, m_lockedStatePanel, m_disabledStatePanel, m_loadingPanel, m_buttonComponent,
                   m_nextChestTimeLeft, m_availableChestsCounterText) INJECTED(m_userData, m_uiFacade, m_rewardedAdService)
                CALLS(OnClick))
};
