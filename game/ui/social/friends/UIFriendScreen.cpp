#include "game/ui/social/friends/UIFriendScreen.h"

#include "engine/base/Attempt.h"

void UIFriendScreen::OnAwake() {
  m_friendsService->OnConnectedToServer.Connect(this, [this] { OnConnectedToSocial(); });
  m_friendsService->OnDisconnectedFromServer.Connect(this, [this] { OnDisconnectedFromSocial(); });
  m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { ShowRequests(); });
  Cover(false, false);
  ShowRequests();
}

/// Doesn't wait for the server, so that the screen opens at once, and the player can leave it.
Task<> UIFriendScreen::OnOpen() {
  if (!friendsRequested) Request().Forget();
  return DoneTask();
}

Task<> UIFriendScreen::Request() {
  Cover(true, false);
  friendsRequested |= co_await Attempt(m_friendsService->RequestFriends(), "The friends can't be had");
  Cover(false, !friendsRequested);
}

void UIFriendScreen::Cover(bool isWaiting, bool hasFailed) {
  loadingOverlay->SetActive(isWaiting || hasFailed);
  m_waiting->SetActive(isWaiting);
  m_failed->SetActive(hasFailed);
}

void UIFriendScreen::OnConnectedToSocial() {
  if (!friendsRequested) Request().Forget();
}

void UIFriendScreen::OnDisconnectedFromSocial() {
  friendsRequested = false;
  Cover(true, false);
}

void UIFriendScreen::ShowRequests() {
  int requests = m_friendsService->PendingFriendRequestsCount();
  mRequestsButton_notificationCounter->SetActive(requests != 0);
  mRequestsButton_notificationCounterText->SetText(requests == 0 ? "" : std::to_string(requests));
}
