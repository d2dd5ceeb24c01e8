#include "game/ui/social/invitations/UIInviteToBattlePopup.h"

#include "engine/base/Attempt.h"
#include "engine/base/Log.h"
#include "engine/ui/controls/Control.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
/// Cancels the invitation. If the server can't be reached, it has already cancelled it.
Task<> Withdraw(Ref<IFriendsService> friends, Invitation invitation) {
  if (friends) co_await Attempt(friends->CancelBattleRequest(std::move(invitation)), "A challenge couldn't be taken back");
}
}  // namespace

Task<> UIInviteToBattlePopup::OnOpen() {
  m_friendsService->OnBattleProposalDeclinedEvent.Connect(this, [this](const Invitation& ended) {
    if (ended.ReceiverPlayerId == m_friendPopupModel->Friend.PlayerId) GiveUp();  // it may be an invitation to the player
  });
  m_friendsService->OnFriendAcceptedBattleProposalEvent.Connect(this, [this] {
    m_invitation.reset();
    TriggerClose();
  });
  Initialize(m_friendPopupModel->Friend).Forget();
  return DoneTask();
}

Task<> UIInviteToBattlePopup::Initialize(Friend invited) {
  Latest::Ticket visit = m_visits.Begin();
  mPlayerName->SetPlain(invited.DisplayName);
  mPlayerImage->Show(invited.PlayerId);
  SetInteractable(*object, false);
  auto sent = co_await Attempt(m_friendsService->SendBattleRequest(invited.PlayerId), "A challenge couldn't be sent");
  std::optional<Invitation> invitation = sent.value_or(std::nullopt);
  SetInteractable(*object, true);
  if (!invitation) LogInfo("Invitation was null when opening the battle request popup");
  if (visit && !invitation) GiveUp();
  if (visit) m_invitation = invitation;
  if (!visit && invitation) Withdraw(m_friendsService, *invitation).Forget();  // the popup has closed meanwhile
}

void UIInviteToBattlePopup::GiveUp() {
  m_invitation.reset();
  UISystem::ShowToast(GetLocalizedValue("friend_declined_battle"));
  TriggerClose();
}

void UIInviteToBattlePopup::OnClose() {
  m_visits.Begin();
  if (!m_friendsService) return;
  m_friendsService->OnBattleProposalDeclinedEvent.Disconnect(this);
  m_friendsService->OnFriendAcceptedBattleProposalEvent.Disconnect(this);
  if (m_invitation) Withdraw(m_friendsService, *std::exchange(m_invitation, {})).Forget();
}
