#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IPlayerNames.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"

/// Asks the backend whether a name is free, and the social server to change it.
class UserNameController : public Owner, public IPlayerNames {
 public:
  using Interfaces = Implements<IPlayerNames>;
  Task<std::optional<bool>> IsFree(std::string name) override;
  Task<std::optional<DisplayNameErrorCodes>> ChangeName(std::string name) override;
  Task<bool> ChangeAvatar(int avatar) override;

 private:
  Ref<IOnlineService> m_onlineService;
  Ref<ISocialClientService> m_socialClient;
  Ref<UserData> m_userData;
  DESCRIBE(UserNameController, Nothing, INJECTED(m_onlineService, m_socialClient, m_userData))
};
