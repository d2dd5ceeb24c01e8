#include "game/ui/profile/PlayerNameScreen/UserNameController.h"

#include "engine/base/Log.h"

Task<std::optional<bool>> UserNameController::IsFree(std::string name) {
  Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> asking = m_onlineService->ClientGetUserAccountInfo(name);
  OnlineAnswer<std::optional<OnlinePlayerInfo>> answer = co_await asking;
  if (!answer) co_return std::nullopt;
  co_return !answer.result || answer.result->PlayerId == m_userData->PlayerId;
}

/// The name is the player's only once the server has given it.
Task<bool> UserNameController::Take(std::string name) {
  Task<DisplayNameErrorCodes> asking = m_socialClient->ChangeDisplayNameAsync(name);
  DisplayNameErrorCodes answer = DisplayNameErrorCodes::NameNotAvailable;
  try {
    answer = co_await asking;
  } catch (const std::exception& failure) {
    LogInfo("Taking a name failed: {}", failure.what());
  }
  if (answer != DisplayNameErrorCodes::Ok) co_return false;
  m_userData->SetDisplayName(name);
  m_userData->OnUserdDataChangedEvent();
  co_return true;
}

Task<bool> UserNameController::TakeAvatar(int avatar) {
  Task<bool> asking = m_socialClient->ChangeAvatarAsync(std::to_string(avatar));
  bool isTaken = false;
  try {
    isTaken = co_await asking;
  } catch (const std::exception& failure) {
    LogInfo("Taking an avatar failed: {}", failure.what());
  }
  if (isTaken) m_userData->trainerSkinID = avatar;
  co_return isTaken;
}
