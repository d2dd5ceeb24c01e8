#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/figures/portraits/PlayerPicture.h"

/// One row of the friends screen: who it is, whether they are there, and what can be done. Its object is named after the player's
/// id.
class UIFriendPanel : public Component {
 public:
  void Initialize(const Friend& shown);
  void UpdateStatus(const Friend& shown);

 private:
  void Battle();
  void SummonDeleteConfirmationPopUp();
  void AcceptRequest();
  void RejectRequest();
  /// Keeps the row from a second answer while the first is on its way.
  Task<> Answer(Task<> request);
  void ShowStatus(const char* colour, const char* key, const char* presence, bool canBattle);

  Ref<Label> mName;
  Ref<Label> mStatus;
  Ref<PlayerPicture> mSprite;
  Ref<Image> m_presence;  // a dot whose colour says the same
  Ref<Button> mBattleButton;
  Ref<Button> mDeleteFriendButton;
  Ref<Button> mAcceptFriendButton;
  Ref<Button> mRejectFriendButton;
  Friend mFriend;
  Ref<IFriendsService> m_friendsService;
  Ref<IGameUIFacade> m_gameUI;
  COMPONENT(UIFriendPanel, Component,
            FIELDS(mName, mStatus, mSprite, m_presence, mBattleButton, mDeleteFriendButton, mAcceptFriendButton,
                   mRejectFriendButton) INJECTED(m_friendsService, m_gameUI)
                CALLS(Battle, SummonDeleteConfirmationPopUp, AcceptRequest, RejectRequest))
};
