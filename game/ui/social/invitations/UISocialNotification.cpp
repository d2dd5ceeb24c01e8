#include "game/ui/social/invitations/UISocialNotification.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "game/data/LocalizationManager.h"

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
    button.click.Disconnect(this);  // from an earlier challenge
    button.click.Connect(this, [this, answer, invitation] { (this->*answer)(invitation); });
  };
  bind("AcceptButton", &UISocialNotification::Accept);
  bind("DeclineButton", &UISocialNotification::Decline);
  SetInteractable(*BattleInvitePanel, true);
  BattleInvitePanel->SetActive(true);
}

/// One answer for each: the buttons rest meanwhile.
Task<> UISocialNotification::Answer(Task<bool> answering) {
  int answered = m_shown;
  SetInteractable(*BattleInvitePanel, false);
  try {
    co_await answering;
  } catch (const std::exception& failure) {
    LogInfo("Answering a challenge failed: {}", failure.what());
  }
  if (answered == m_shown) BattleInvitePanel->SetActive(false);
}
