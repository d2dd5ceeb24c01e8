#pragma once
#include <string>

#include "engine/base/Signal.h"

/// Set on this device while whoever has given an address hasn't got the gems for it yet: no mall was open.
inline std::string AddressGemsKey(const std::string& playerId) { return playerId + "AddressGemsWait"; }

/// The way to where players give an address, so that nothing is lost with the phone.
class IRegistration {
 public:
  virtual ~IRegistration() = default;
  virtual void GoToRegisterPopup() = 0;
  Signal<> OnUserAccountClosedEvent;  // whether or not anything has changed there
};
