#pragma once
#include "engine/net/NetServer.h"

/// Nobody sees a battle's objects by himself: its room shows them to those who come in.
class RoomInterestManagement : public Interest {
 public:
  bool Sees(const NetConnection&, const NetObject&) override { return false; }
  void AddObservers(const NetObject&, std::vector<NetConnection*>&) override {}
  COMPONENT(RoomInterestManagement, Interest)
};
