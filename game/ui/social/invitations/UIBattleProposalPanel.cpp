#include "game/ui/social/invitations/UIBattleProposalPanel.h"

#include "engine/base/Attempt.h"
#include "engine/ui/controls/Control.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIBattleProposalPanel::OnCreate() {
  IFriendsService& friends = *m_friendsService;
  friends.OnBattleProposalReceivedEvent.Connect(this, [this](Invitation invitation) { ShowBattleNotification(invitation); });
  friends.OnBattleProposalDeclinedEvent.Connect(this, [this] { OnOnBattleProposalDeclined(); });
  friends.OnFriendStateChangedEvent.Connect(
      this, [this](std::string friendId, PlayerPresenceState presence) { OnFriendStateChanged(friendId, presence); });
  friends.OnInMenuNotifiedEvent.Connect(this, [this] { OnInMenuNotified(); });
  Hide();
  if (std::optional<Invitation> pending = friends.PendingIncomingBattleRequest()) ShowBattleNotification(*pending);
}

void UIBattleProposalPanel::ShowBattleNotification(const Invitation& invitation) {
  m_invitation = invitation;
  m_isAnswering = false;
  mMessage->SetPlain(GetLocalizedValueFormat("PlayerWantsTofight", invitation.SenderPlayerName));
  m_picture->Show(invitation.SenderPlayerId);
  SetInteractable(*m_panel, true);
  m_panel->SetActive(true);
  m_audio->PlayOneShot("FriendCalls");
}

void UIBattleProposalPanel::Hide() {
  m_invitation.reset();
  m_isAnswering = false;
  m_panel->SetActive(false);
}

bool UIBattleProposalPanel::IsPending() const {
  std::optional<Invitation> pending = m_friendsService->PendingIncomingBattleRequest();
  return m_invitation && pending && pending->Id == m_invitation->Id;
}

Task<> UIBattleProposalPanel::Accept() {
  if (!m_invitation || std::exchange(m_isAnswering, true)) co_return;
  SetInteractable(*m_panel, false);
  std::string id = m_invitation->Id;
  std::optional<bool> isAgreed =
      co_await Attempt(m_friendsService->AcceptChallengeInvitation(*m_invitation), "Accepting a challenge failed");
  if (!m_invitation || m_invitation->Id != id) co_return;  // a newer invitation is visible now
  isAgreed == true ? Hide() : CallOff();
}

Task<> UIBattleProposalPanel::Decline() {
  if (!m_invitation || std::exchange(m_isAnswering, true)) co_return;
  SetInteractable(*m_panel, false);
  std::string id = m_invitation->Id;
  co_await Attempt(m_friendsService->DeclineChallengeInvitation(*m_invitation), "Declining a challenge failed");
  if (!m_invitation || m_invitation->Id != id) co_return;
  Hide();
  m_friendsService->NotifyInMenu();
}

/// This event also comes for invitations that the player has sent, and while the player's own answer is being sent.
void UIBattleProposalPanel::OnOnBattleProposalDeclined() {
  if (m_invitation && !m_isAnswering && !IsPending()) CallOff();
}

void UIBattleProposalPanel::OnFriendStateChanged(const std::string& friendId, PlayerPresenceState presence) {
  bool hasGone = presence == PlayerPresenceState::Offline && m_invitation && m_invitation->SenderPlayerId == friendId;
  if (hasGone && !m_isAnswering) CallOff();
}

void UIBattleProposalPanel::OnInMenuNotified() {
  if (!IsPending()) Hide();
}

void UIBattleProposalPanel::CallOff() {
  UISystem::ShowToast(GetLocalizedValue("friend_declined_battle"));
  Hide();
  m_friendsService->NotifyInMenu();
}
