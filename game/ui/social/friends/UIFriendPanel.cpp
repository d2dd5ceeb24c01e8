#include "game/ui/social/friends/UIFriendPanel.h"

#include "engine/base/Attempt.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

void UIFriendPanel::Initialize(const Friend& shown) {
  bool hasAsked = shown.CurrentConfirmationStatus == Friend::ConfirmationStatus::PendingIn;
  for (auto& button : {mBattleButton, mDeleteFriendButton}) button->object->SetActive(!hasAsked);
  for (auto& button : {mAcceptFriendButton, mRejectFriendButton}) button->object->SetActive(hasAsked);
  UpdateStatus(shown);
}

void UIFriendPanel::UpdateStatus(const Friend& shown) {
  m_friend = shown;
  mName->SetPlain(shown.DisplayName);
  mSprite->Show(shown.PlayerId);
  if (shown.CurrentConfirmationStatus == Friend::ConfirmationStatus::PendingIn)
    return ShowStatus("#b06a00", "friend_request_state", nullptr, false);
  if (shown.CurrentConfirmationStatus == Friend::ConfirmationStatus::PendingOut)
    return ShowStatus("#b06a00", "pending_state", nullptr, false);
  switch (shown.PresenceState) {
    case PlayerPresenceState::Online: ShowStatus("#3f9427", "online_state", "badges/presence_online", true); break;
    case PlayerPresenceState::InGame: ShowStatus("#c9570f", "ingame_state", "badges/presence_battle", false); break;
    case PlayerPresenceState::Offline: return ShowStatus("#80658a", "offline_state", "badges/presence_away", false);
    default: return;
  }
  object->SetIndex(0);  // friends who are online come first
}

void UIFriendPanel::ShowStatus(const char* colour, const char* key, const char* presence, bool canBattle) {
  mStatus->SetText(std::string("<color=") + colour + ">" + GetLocalizedValue(key) + "</color>");
  m_presence->object->SetActive(presence != nullptr);
  if (presence) m_presence->SetSprite(Assets().Now<Sprite>(presence));
  mBattleButton->SetInteractable(canBattle);
}

void UIFriendPanel::Battle() {
  if (m_friendsService->CanSendBattleRequest())
    m_gameUI->OpenInviteToBattlePopup(m_friend);
  else
    UISystem::ShowToast(GetLocalizedValue("battle_req_send_error"));
}

void UIFriendPanel::SummonDeleteConfirmationPopUp() { m_gameUI->OpenFriendDeleteConfirmPopup(m_friend); }
void UIFriendPanel::AcceptRequest() { Answer(m_friendsService->AcceptFriendshipRequest(m_friend.PlayerId)).Forget(); }
void UIFriendPanel::RejectRequest() { Answer(m_friendsService->DeclineFriendshipRequest(m_friend.PlayerId)).Forget(); }

Task<> UIFriendPanel::Answer(Task<> request) {
  SetInteractable(*object, false);
  bool isDone = co_await Attempt(request, "Answering a friendship request failed");
  SetInteractable(*object, true);
  if (!isDone) UISystem::ShowToast(GetLocalizedValue("friend_change_error"));
}
