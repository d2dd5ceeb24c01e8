#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IFriendsService.h"

/// Asks the player about a friend's challenge, for scenes that want no more than that: it tells nothing of what becomes of it.
/// Listens while it is enabled.
class UISocialNotification : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowBattleNotification(const Invitation& invitation);
  void Accept(const Invitation& invitation) { Answer(m_friendsService->AcceptChallengeInvitation(invitation)).Forget(); }
  void Decline(const Invitation& invitation) { Answer(m_friendsService->DeclineChallengeInvitation(invitation)).Forget(); }
  Task<> Answer(Task<bool> answering);

  Ref<Object> BattleInvitePanel;  // with "Message", "AcceptButton" and "DeclineButton"
  int m_shown = 0;                // counts the challenges
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UISocialNotification, Component, FIELDS(BattleInvitePanel) INJECTED(m_friendsService))
};
