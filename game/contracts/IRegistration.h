#pragma once
#include <string>

#include "engine/base/Signal.h"

/// The preference that is set while a player who has given an e-mail address still waits for the promised gems. They are given as
/// soon as the mall is open.
inline std::string AddressGemsKey(const std::string& playerId) { return playerId + "AddressGemsWait"; }

/// Lets players give an e-mail address, so that they don't lose their account with the phone.
class IRegistration {
 public:
  virtual ~IRegistration() = default;
  virtual void GoToRegisterPopup() = 0;
  Signal<> OnUserAccountClosedEvent;  // is sent even if the player has changed nothing
};
