#pragma once
#include "engine/objects/Object.h"

/// What a chest gave flies from its slot to the counters, which count it in. A prototype of the movement.
class SampleFlight : public Component {
 public:
  void Fly();

 private:
  /// `before` and `amount`: what the counter shows at first, and what comes to it.
  void Send(const std::string& icon, Object& from, Object& counter, int before, int amount, float delay);
  COMPONENT(SampleFlight, Component, CALLS(Fly))
};
