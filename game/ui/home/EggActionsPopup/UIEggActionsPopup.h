#pragma once
#include "game/contracts/IGameUIFacade.h"
#include "game/contracts/IOpenEggService.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/home/ContainerPopup/UIContainerActions.h"

/// Shows one of the player's eggs: what can be done with it, and which eggs wait behind it.
class UIEggActionsPopup : public Screen {
 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnUpdate(float) override;

 private:
  Task<> Unlock();
  void ShowQueue();
  void Hatch(Task<IOpenEggService::Result> opening);

  Ref<Object> m_queueRootPanel;  // each child is a place with "Egg" and "Empty"
  Ref<Label> m_more;             // the number of eggs for which there is no place
  Ref<UIContainerActions> m_actions;
  std::shared_ptr<EggData> m_eggData;

  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_uiFacade;
  Ref<IOpenEggService> m_openEggService;
  Ref<UIEggActionPopupModel> m_eggActionPopupModel;
  COMPONENT(UIEggActionsPopup, Screen,
            FIELDS(m_queueRootPanel, m_more) INJECTED(m_userData, m_uiFacade, m_openEggService, m_eggActionPopupModel))
};
