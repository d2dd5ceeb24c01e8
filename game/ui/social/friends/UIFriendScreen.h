#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"
#include "game/ui/framework/screens/Screen.h"

/// The friends' screen. It contains the lists, and covers them until the friends have been loaded.
class UIFriendScreen : public Screen {
 protected:
  void OnAwake() override;
  Task<> OnOpen() override;

 private:
  void OnConnectedToSocial();
  void OnDisconnectedFromSocial();
  /// Loads the friends, and shows the result.
  Task<> Request();
  void Cover(bool isWaiting, bool hasFailed);
  void ShowRequests();
  void Retry() { Request().Forget(); }

  Ref<Object> loadingOverlay;
  Ref<Object> m_waiting;  // the friends are being loaded
  Ref<Object> m_failed;   // they couldn't be loaded, and the player can try again
  Ref<Object> mRequestsButton_notificationCounter;
  Ref<Label> mRequestsButton_notificationCounterText;
  bool friendsRequested = false;  // whether the list was loaded since the last connection
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UIFriendScreen, Screen,
            FIELDS(loadingOverlay, m_waiting, m_failed, mRequestsButton_notificationCounter,
                   mRequestsButton_notificationCounterText) INJECTED(m_friendsService) CALLS(Retry))
};
