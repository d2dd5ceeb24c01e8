#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/IRewardedAds.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// One of the player's chests: what it may hold, and the one thing that can be done with it now.
class UIChestActionsPopup : public Screen {
 public:
  void UnlockChest() { Unlock().Forget(); }
  void OpenAdChest() { WatchAd().Forget(); }
  void AccelerateChest();
  void OpenChest();

 protected:
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  Task<> Unlock();
  Task<> WatchAd();
  void SetState(ContainerState state);
  void ShowTimer();
  /// While it waits for the backend or an advertisement, nothing can be pressed.
  void SetBusy(bool busy);
  bool IsAdChest() const { return m_chestData->Type == ChestType::ad; }

  Ref<Label> m_chestNameText, m_chestDescriptionText, m_accelerationPrice, m_timerToUnlock;
  Ref<Label> m_chestGoldRangeText, m_chestCandiesRangeText;
  Ref<Image> m_sprite;
  Ref<Object> m_chestUnlockPanel, m_chestAcceleratePanel, m_chestOpenNowPanel, m_cantUnlockYetPanel;
  Ref<Button> m_unlockButton, m_unlockButtonAd;
  Ref<Object> m_unlockLoadingEffect, m_closePanelbutton;
  Ref<Object> m_originator;  // the slot
  std::shared_ptr<ChestData> m_chestData;
  ContainerState m_state = ContainerState::None;
  bool m_isBusy = false;

  Ref<UserData> m_userData;
  Ref<IOpenChestService> m_openChestService;
  Ref<IRewardedAdService> m_rewardedAdService;
  Ref<IRewardedAds> m_ads;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<UIChestPopupModel> m_uiModel;
  COMPONENT(UIChestActionsPopup, Screen,
            FIELDS(m_chestNameText, m_chestDescriptionText, m_accelerationPrice, m_timerToUnlock, m_chestGoldRangeText,
                   m_chestCandiesRangeText, m_sprite, m_chestUnlockPanel, m_chestAcceleratePanel, m_chestOpenNowPanel,
                   m_cantUnlockYetPanel, m_unlockButton, m_unlockButtonAd, m_unlockLoadingEffect, m_closePanelbutton)
                INJECTED(m_userData, m_openChestService, m_rewardedAdService, m_ads, m_uiFacade, m_uiModel)
                    CALLS(UnlockChest, OpenAdChest, AccelerateChest, OpenChest))
};
