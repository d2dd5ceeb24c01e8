#pragma once
#include "game/contracts/IAccount.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"

/// The player's account at the backend.
class Account : public Owner, public IAccount {
 public:
  using Interfaces = Implements<IAccount>;
  /// The backend wants one, though nobody logs in with it.
  static std::string GenerateUsername(const std::string& email);
  Task<OnlineOutcome> LogIn(std::string email, std::string password) override;
  Task<OnlineOutcome> Register(std::string email, std::string password) override;
  Task<OnlineOutcome> SendRecoveryMail(std::string email) override { return m_onlineService->SendAccountRecoveryEmail(email); }
  void LogOut() override;

 private:
  Ref<IOnlineService> m_onlineService;
  Ref<ISocialClientService> m_socialClient;
  Ref<UserData> m_userData;
  DESCRIBE(Account, Nothing, INJECTED(m_onlineService, m_socialClient, m_userData))
};
