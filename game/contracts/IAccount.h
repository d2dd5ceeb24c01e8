#pragma once
#include "game/contracts/IOnlineService.h"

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
