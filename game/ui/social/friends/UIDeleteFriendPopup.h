#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/ScreenModels.h"
#include "game/ui/framework/screens/Screen.h"

/// Asks whether the player wants to delete a friend.
class UIDeleteFriendPopup : public Screen {
 protected:
  Task<> OnOpen() override;

 private:
  void DeleteFriend() { Delete().Forget(); }
  Task<> Delete();

  Ref<Label> m_message;
  Ref<Object> m_loadIcon;
  Ref<UIFriendPopupModel> m_friendPopupModel;
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UIDeleteFriendPopup, Screen,
            FIELDS(m_message, m_loadIcon) INJECTED(m_friendPopupModel, m_friendsService) CALLS(DeleteFriend))
};
