#pragma once
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/contracts/IRewardedAds.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/home/ContainerPopup/UIContainerActions.h"

/// Shows one of the player's chests: what it may contain, and what can be done with it now.
class UIChestActionsPopup : public Screen {
 public:
  void OpenAdChest() { WatchAd().Forget(); }

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  Task<> Unlock();
  void OpenChest();
  Task<> WatchAd();
  bool IsAdChest() const { return m_chestData->Type == ChestType::ad; }

  Ref<Label> m_chestDescriptionText, m_chestGoldRangeText, m_chestCandiesRangeText;
  Ref<Button> m_unlockButtonAd;
  Ref<Object> m_unlockButtonAdContent;
  Ref<Object> m_waiting;  // replaces the content until there is an advertisement, and from its start until its chest has arrived
  Ref<UIContainerActions> m_actions;
  Ref<Object> m_originator;  // the chest's slot
  std::shared_ptr<ChestData> m_chestData;

  Ref<UserData> m_userData;
  Ref<IOpenChestService> m_openChestService;
  Ref<IRewardedAdService> m_rewardedAdService;
  Ref<IRewardedAds> m_ads;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<UIChestPopupModel> m_uiModel;
  COMPONENT(UIChestActionsPopup, Screen,
            FIELDS(m_chestDescriptionText, m_chestGoldRangeText, m_chestCandiesRangeText, m_unlockButtonAd,
                   m_unlockButtonAdContent, m_waiting)
                INJECTED(m_userData, m_openChestService, m_rewardedAdService, m_ads, m_uiFacade, m_uiModel) CALLS(OpenAdChest))
};
