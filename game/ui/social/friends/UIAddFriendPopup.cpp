#include "game/ui/social/friends/UIAddFriendPopup.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/text/Markup.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

Task<> UIAddFriendPopUp::OnOpen() {
  Clear();
  m_search->Show("");
  return DoneTask();
}

void UIAddFriendPopUp::Clear() {
  m_found.reset();
  for (auto& shown : {m_result, m_error, m_spinner}) shown->SetActive(false);
  m_addButton->SetInteractable(false);
}

Task<> UIAddFriendPopUp::Find(std::string name) {
  Latest::Ticket newest = m_searches.Begin();
  Clear();
  m_search->Show("");
  name = Trim(name);  // phones add a space after a word that they have suggested
  if (name.empty()) co_return;
  m_spinner->SetActive(true);
  OnlineAnswer<std::optional<OnlinePlayerInfo>> answer = co_await m_onlineService->ClientGetUserAccountInfo(std::move(name));
  if (!newest) co_return;
  m_spinner->SetActive(false);
  if (!answer) co_return ShowError("friend_change_error");
  bool isSomebody = answer && answer.result && answer.result->PlayerId != m_userData->PlayerId;
  if (!isSomebody) co_return ShowError("Player_not_found");
  std::optional<Friend> known = m_friendsService->GetFriend(answer.result->PlayerId);
  if (!known) co_return ShowFound(*answer.result);
  ShowError(known->CurrentConfirmationStatus == Friend::ConfirmationStatus::Confirmed ? "Player_already_friend"
                                                                                      : "Player_pending");
}

void UIAddFriendPopUp::ShowFound(const OnlinePlayerInfo& player) {
  m_found = Friend{player.PlayerId, player.DisplayName};
  m_resultName->SetPlain(player.DisplayName);
  m_resultPicture->Show(player.PlayerId);
  m_result->SetActive(true);
  m_addButton->SetInteractable(true);
}

void UIAddFriendPopUp::ShowError(const char* key) {
  m_errorText->SetText(GetLocalizedValue(key));
  m_error->SetActive(true);
}

Task<> UIAddFriendPopUp::Add() {
  if (!m_found) co_return;
  Latest::Ticket newest = m_searches.Begin();
  Friend asked = *m_found;
  m_addButton->SetInteractable(false);
  m_spinner->SetActive(true);
  std::string outcome = co_await Send(m_friendsService, asked.PlayerId, asked.DisplayName);
  UISystem::ShowToast(outcome);
  if (!newest) co_return;
  m_spinner->SetActive(false);
  co_await Close();
}

Task<std::string> UIAddFriendPopUp::Send(Ref<IFriendsService> friends, std::string playerId, std::string displayName) {
  try {
    co_await friends->RequestAddfriend(std::move(playerId), displayName);
    co_return GetLocalizedValue("friendship_req_sent");
  } catch (const ReceiverHasMaxFriendsException&) {
    co_return GetLocalizedValueFormat("friendship_req_send_error_friend_max_friends", AsMarkup(displayName));
  } catch (const SenderHasMaxFriendsException&) {
    co_return GetLocalizedValue("friendship_req_send_error_max_friends");
  } catch (const std::exception& failure) {
    LogInfo("A friendship request failed: {}", failure.what());
    co_return GetLocalizedValue("friendship_req_send_error");
  }
}
