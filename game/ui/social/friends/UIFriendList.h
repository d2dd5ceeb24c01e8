#pragma once
#include "game/contracts/IFriendsService.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/social/friends/UIFriendPanel.h"

/// Lists some of the player's friends. Each player keeps the same row, which is hidden if the player isn't in the list.
class UIFriendList : public Screen, public WatchesSize {
 public:
  /// Makes the rows so wide that two of them fill the list.
  void OnResize() override;

 protected:
  virtual bool Shows(const Friend& person) const = 0;
  Task<> OnOpen() override;
  void OnClose() override;
  void Populate();
  /// Null if this player has never had a row.
  Object* FindRow(const std::string& playerId) const;
  Ref<IFriendsService> m_friendsService;

 private:
  Object& MakeRow(const std::string& playerId);
  Ref<Object> m_friendListContentRoot;
  Template m_row;
  Ref<Object> m_nobody;  // is visible if there are no rows
  Ref<Injector> m_injector;
  COMPONENT(UIFriendList, Screen, FIELDS(m_friendListContentRoot, m_row, m_nobody) INJECTED(m_friendsService, m_injector))
};

/// Lists the player's friends, and players who haven't answered the player's request yet.
class UIConfirmedFriendsScreen : public UIFriendList {
 protected:
  bool Shows(const Friend& person) const override {
    return person.CurrentConfirmationStatus != Friend::ConfirmationStatus::PendingIn;
  }
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void UpdateFriendState(const std::string& friendId);
  COMPONENT(UIConfirmedFriendsScreen, UIFriendList)
};

/// Lists players who have sent a request to the player.
class UIPendingFriendsScreen : public UIFriendList {
 protected:
  bool Shows(const Friend& person) const override {
    return person.CurrentConfirmationStatus == Friend::ConfirmationStatus::PendingIn;
  }
  COMPONENT(UIPendingFriendsScreen, UIFriendList)
};
