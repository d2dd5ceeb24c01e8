#include "game/ui/social/friends/UIDeleteFriendPopup.h"

#include "engine/base/Attempt.h"
#include "engine/ui/controls/Control.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

Task<> UIDeleteFriendPopup::OnOpen() {
  m_message->SetPlain(GetLocalizedValueFormat("friend_delete_confirmation_message", m_friendPopupModel->Friend.DisplayName));
  SetInteractable(*object, true);
  m_loadIcon->SetActive(false);
  return DoneTask();
}

Task<> UIDeleteFriendPopup::Delete() {
  SetInteractable(*object, false);
  m_loadIcon->SetActive(true);
  bool isDone = co_await Attempt(m_friendsService->RemoveFriend(m_friendPopupModel->Friend.PlayerId), "Removing a friend failed");
  SetInteractable(*object, true);
  m_loadIcon->SetActive(false);
  if (!isDone) UISystem::ShowToast(GetLocalizedValue("friend_change_error"));
  co_await Close();
}
