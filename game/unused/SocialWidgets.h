#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IFriendsService.h"

/// Shows how many friend requests wait for an answer. It is hidden if there are none.
class UIFloatingCounter : public Component {
 protected:
  void OnCreate() override;
  void OnEnable() override { Refresh(); }

 private:
  void Refresh();
  Ref<Label> m_counterText;
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UIFloatingCounter, Component, FIELDS(m_counterText) INJECTED(m_friendsService))
};

/// Asks the player about a friend's invitation. It is for simple scenes, and doesn't tell what happens to the invitation
/// afterwards. It listens while it is switched on.
class UISocialNotification : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowBattleNotification(const Invitation& invitation);
  void Accept(const Invitation& invitation) { Answer(m_friendsService->AcceptChallengeInvitation(invitation)).Forget(); }
  void Decline(const Invitation& invitation) { Answer(m_friendsService->DeclineChallengeInvitation(invitation)).Forget(); }
  Task<> Answer(Task<bool> answering);

  Ref<Object> BattleInvitePanel;  // contains "Message", "AcceptButton" and "DeclineButton"
  int m_shown = 0;                // the number of invitations so far
  Ref<IFriendsService> m_friendsService;
  COMPONENT(UISocialNotification, Component, FIELDS(BattleInvitePanel) INJECTED(m_friendsService))
};
