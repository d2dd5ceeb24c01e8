#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenEggService.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"

/// One of the player's eggs: what can be done with it, and those that wait behind it.
class UIEggActionsPopup : public Screen {
 public:
  void UnlockContainer() { Unlock().Forget(); }
  void AccelerateContainer();
  void OpenContainer();

 protected:
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  Task<> Unlock();
  void SetState(ContainerState state);
  void ShowTimer();
  void ShowQueue();

  Ref<Label> m_containerNameText, m_accelerationPrice, m_timerInButtonToUnlock, m_timerToUnlock;
  Ref<Image> m_sprite;
  Ref<Object> m_unlockPanel, m_acceleratePanel, m_openNowPanel, m_cantUnlockYetPanel;
  Ref<Object> m_queueRootPanel;  // its children are places: each with "Egg" and "Empty"
  std::shared_ptr<EggData> m_eggData;
  ContainerState m_currentState = ContainerState::None;
  bool m_isBusy = false;

  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IOpenEggService> m_openEggService;
  Ref<UIEggActionPopupModel> m_eggActionPopupModel;
  COMPONENT(UIEggActionsPopup, Screen,
            FIELDS(m_containerNameText, m_accelerationPrice, m_timerInButtonToUnlock, m_timerToUnlock, m_sprite, m_unlockPanel,
                   m_acceleratePanel, m_openNowPanel, m_cantUnlockYetPanel, m_queueRootPanel)
                INJECTED(m_userData, m_uiFacade, m_openEggService, m_eggActionPopupModel)
                    CALLS(UnlockContainer, AccelerateContainer, OpenContainer))
};
