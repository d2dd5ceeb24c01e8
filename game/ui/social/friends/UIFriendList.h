#pragma once
#include "game/contracts/IFriendsService.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/social/friends/UIFriendPanel.h"

/// A list of some of the player's friends. Rows stay for their player: one who isn't in the list is hidden.
class UIFriendList : public Screen, public WatchesSize {
 public:
  /// Two rows side by side fill the list's width.
  void OnResize() override;

 protected:
  virtual bool Shows(const Friend& person) const = 0;
  Task<> OnOpen() override;
  void OnClose() override;
  void Populate();
  /// None for a player who never had one.
  Object* FindRow(const std::string& playerId) const;
  Ref<IFriendsService> m_friendsService;

 private:
  Object& MakeRow(const std::string& playerId);
  Ref<Object> m_friendListContentRoot;
  Template m_row;
  Ref<Object> m_nobody;  // shows in place of rows
  Ref<Injector> m_injector;
  COMPONENT(UIFriendList, Screen, FIELDS(m_friendListContentRoot, m_row, m_nobody) INJECTED(m_friendsService, m_injector))
};

/// Friends, and whom the player has asked.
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

/// Who has asked the player.
class UIPendingFriendsScreen : public UIFriendList {
 protected:
  bool Shows(const Friend& person) const override {
    return person.CurrentConfirmationStatus == Friend::ConfirmationStatus::PendingIn;
  }
  COMPONENT(UIPendingFriendsScreen, UIFriendList)
};
