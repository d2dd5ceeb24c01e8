#pragma once
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// The player's account with an e-mail address. Passwords are only sent on, and never kept.
class IAccount {
 public:
  virtual ~IAccount() = default;
  /// Connects this device with the account, and starts the game again.
  virtual Task<OnlineOutcome> LogIn(std::string email, std::string password) = 0;
  /// Adds an address and a password to the present account. The player keeps everything.
  virtual Task<OnlineOutcome> Register(std::string email, std::string password) = 0;
  virtual Task<OnlineOutcome> SendRecoveryMail(std::string email) = 0;
  /// Disconnects this device from the account, which stays as it is, and starts the game again with a new one.
  virtual void LogOut() = 0;
};

/// Asks the backend for all this.
class Account : public Owner, public IAccount {
 public:
  using Interfaces = Implements<IAccount>;
  /// Makes a name that the backend needs, but that nobody uses.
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
  Ref<ILoadingCover> m_loadingCover;
  DESCRIBE(Account, Nothing, INJECTED(m_onlineService, m_socialClient, m_userData, m_loadingCover))
};
