#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"
#include "game/ui/framework/screens/Screen.h"

/// The friends' screen: hosts the lists, and covers them while the friends aren't known.
class UIFriendScreen : public Screen {
 protected:
  void OnAwake() override;
  Task<> OnOpen() override;

 private:
  void OnConnectedToSocial();
  void OnDisconnectedFromSocial();
  /// Fetches the friends; what comes of it shows on the screen.
  Task<> Request();
  void Cover(bool isWaiting, bool hasFailed);
  void ShowRequests();
  void Retry() { Request().Forget(); }

  Ref<Object> loadingOverlay;
  Ref<Object> m_waiting;  // on it: the friends are on their way …
  Ref<Object> m_failed;   // … or can't be had, and the player may try again
  Ref<Object> mRequestsButton_notificationCounter;
  Ref<Label> mRequestsButton_notificationCounterText;
  bool friendsRequested = false;  // the list has come, at least once on this connection
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UIFriendScreen, Screen,
            FIELDS(loadingOverlay, m_waiting, m_failed, mRequestsButton_notificationCounter,
                   mRequestsButton_notificationCounterText) INJECTED(m_friendsService) CALLS(Retry))
};
