#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"

/// The e-mail account that a player may have. Passwords are only handed on.
class IAccount {
 public:
  virtual ~IAccount() = default;
  /// Moves this device to that account, and starts the game anew.
  virtual Task<OnlineOutcome> LogIn(std::string email, std::string password) = 0;
  /// Gives the present account an address and a password; the player keeps everything.
  virtual Task<OnlineOutcome> Register(std::string email, std::string password) = 0;
  virtual Task<OnlineOutcome> SendRecoveryMail(std::string email) = 0;
  /// Leaves the account where it is, and starts the game anew with another one.
  virtual void LogOut() = 0;
};

/// At the backend.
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
  static Task<> TellThatNothingIsLinked();
  Ref<IOnlineService> m_onlineService;
  Ref<ISocialClientService> m_socialClient;
  Ref<UserData> m_userData;
  DESCRIBE(Account, Nothing, INJECTED(m_onlineService, m_socialClient, m_userData))
};
