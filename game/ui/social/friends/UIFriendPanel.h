#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/figures/portraits/PlayerPicture.h"

/// A row of the friends' screen. Shows who it is and whether this player is online, and has buttons for what can be done. Its
/// object's name is the player's id.
class UIFriendPanel : public Component {
 public:
  void Initialize(const Friend& shown);
  void UpdateStatus(const Friend& shown);

 private:
  void Battle();
  void SummonDeleteConfirmationPopUp();
  void AcceptRequest();
  void RejectRequest();
  /// Disables the buttons until the answer has come.
  Task<> Answer(Task<> request);
  void ShowStatus(const char* colour, const char* key, const char* presence, bool canBattle);

  Ref<Label> mName;
  Ref<Label> mStatus;
  Ref<PlayerPicture> mSprite;
  Ref<Image> m_presence;  // a dot whose colour also tells the status
  Ref<Button> mBattleButton;
  Ref<Button> mDeleteFriendButton;
  Ref<Button> mAcceptFriendButton;
  Ref<Button> mRejectFriendButton;
  Friend m_friend;
  Ref<IFriendsService> m_friendsService;
  Ref<IGameUIFacade> m_gameUI;
  COMPONENT(UIFriendPanel, Component,
            FIELDS(mName, mStatus, mSprite, m_presence, mBattleButton, mDeleteFriendButton, mAcceptFriendButton,
                   mRejectFriendButton) INJECTED(m_friendsService, m_gameUI)
                CALLS(Battle, SummonDeleteConfirmationPopUp, AcceptRequest, RejectRequest))
};
