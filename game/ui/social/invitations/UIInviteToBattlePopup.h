#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/ScreenModels.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/screens/Screen.h"

/// Invites a friend to a battle when it opens, and waits for the answer. If it closes before that, the invitation is cancelled.
class UIInviteToBattlePopup : public Screen {
 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Initialize(Friend invited);
  void CancelInvitation() { TriggerClose(); }
  /// Tells the player that there won't be a battle, and closes the popup.
  void GiveUp();

  Ref<Label> mPlayerName;
  Ref<PlayerPicture> mPlayerImage;
  std::optional<Invitation> m_invitation;  // is empty when the friend can't answer any more
  Latest m_visits;                         // counts each opening and each closing, so that old answers are ignored
  Ref<IFriendsService> m_friendsService;
  Ref<UIFriendPopupModel> m_friendPopupModel;
  COMPONENT(UIInviteToBattlePopup, Screen,
            FIELDS(mPlayerName, mPlayerImage) INJECTED(m_friendsService, m_friendPopupModel) CALLS(CancelInvitation))
};
