#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Label.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/ScreenModels.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/screens/Screen.h"

/// Challenges a friend when it opens, and waits for the answer. Closed before that, it takes the challenge back.
class UIInviteToBattlePopup : public Screen {
 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> Initialize(Friend invited);
  void CancelInvitation() { TriggerClose(); }
  /// There will be no battle: says so once, and goes.
  void GiveUp();

  Ref<Label> mPlayerName;
  Ref<PlayerPicture> mPlayerImage;
  std::optional<Invitation> mInvitation;  // while the friend may still answer it
  Latest m_visits;                        // each opening and each closing begins a new one
  Ref<IFriendsService> m_friendsService;
  Ref<UIFriendPopupModel> m_friendPopupModel;
  COMPONENT(UIInviteToBattlePopup, Screen,
            FIELDS(mPlayerName, mPlayerImage) INJECTED(m_friendsService, m_friendPopupModel) CALLS(CancelInvitation))
};
