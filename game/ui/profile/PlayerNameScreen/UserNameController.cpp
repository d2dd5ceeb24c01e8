#include "game/ui/profile/PlayerNameScreen/UserNameController.h"

#include "engine/base/Attempt.h"

Task<std::optional<bool>> UserNameController::IsFree(std::string name) {
  OnlineAnswer<std::optional<OnlinePlayerInfo>> answer = co_await m_onlineService->ClientGetUserAccountInfo(name);
  if (!answer) co_return std::nullopt;
  co_return !answer.result || answer.result->PlayerId == m_userData->PlayerId;
}

/// The player's data only changes after the server has agreed.
Task<std::optional<DisplayNameErrorCodes>> UserNameController::ChangeName(std::string name) {
  std::optional<DisplayNameErrorCodes> answer =
      co_await Attempt(m_socialClient->ChangeDisplayNameAsync(name), "Taking a name failed");
  if (answer != DisplayNameErrorCodes::Ok) co_return answer;
  m_userData->SetDisplayName(name);
  m_userData->OnUserdDataChangedEvent();
  co_return answer;
}

Task<bool> UserNameController::ChangeAvatar(int avatar) {
  std::optional<bool> isTaken =
      co_await Attempt(m_socialClient->ChangeAvatarAsync(std::to_string(avatar)), "Taking an avatar failed");
  if (isTaken == true) m_userData->trainerSkinID = avatar;
  co_return isTaken == true;
}
