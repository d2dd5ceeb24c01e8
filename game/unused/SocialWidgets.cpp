#include "game/unused/SocialWidgets.h"

#include "engine/base/Attempt.h"
#include "engine/objects/Object.h"
#include "game/data/LocalizationManager.h"

void UIFloatingCounter::OnCreate() {
  m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { Refresh(); });
}

void UIFloatingCounter::Refresh() {
  int requests = m_friendsService->PendingFriendRequestsCount();
  m_counterText->SetText(std::to_string(requests));
  object->SetActive(requests != 0);
}

void UISocialNotification::OnEnable() {
  BattleInvitePanel->SetActive(false);
  m_friendsService->OnBattleProposalReceivedEvent.Connect(this,
                                                          [this](Invitation invitation) { ShowBattleNotification(invitation); });
}

void UISocialNotification::OnDisable() {
  if (m_friendsService) m_friendsService->OnBattleProposalReceivedEvent.Disconnect(this);
}

void UISocialNotification::ShowBattleNotification(const Invitation& invitation) {
  m_shown++;
  BattleInvitePanel->Child("Message")->Get<Label>()->SetPlain(
      GetLocalizedValueFormat("PlayerWantsTofight", invitation.SenderPlayerName));
  auto bind = [&](const char* name, auto answer) {
    Button& button = *BattleInvitePanel->Child(name)->Get<Button>();
    button.click.Disconnect(this);  // may still be connected by an earlier invitation
    button.click.Connect(this, [this, answer, invitation] { (this->*answer)(invitation); });
  };
  bind("AcceptButton", &UISocialNotification::Accept);
  bind("DeclineButton", &UISocialNotification::Decline);
  SetInteractable(*BattleInvitePanel, true);
  BattleInvitePanel->SetActive(true);
}

/// Disables the buttons while it sends the answer, so that there is only one.
Task<> UISocialNotification::Answer(Task<bool> answering) {
  int answered = m_shown;
  SetInteractable(*BattleInvitePanel, false);
  co_await Attempt(answering, "Answering a challenge failed");
  if (answered == m_shown) BattleInvitePanel->SetActive(false);
}
