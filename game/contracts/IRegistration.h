#pragma once
#include "engine/base/Signal.h"

/// The way to where players give an address, so that nothing is lost with the phone.
class IRegistration {
 public:
  virtual ~IRegistration() = default;
  virtual void GoToRegisterPopup() = 0;
  Signal<> OnUserAccountClosedEvent;  // whether or not anything has changed there
};
