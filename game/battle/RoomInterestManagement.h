#pragma once
#include "engine/net/NetServer.h"

/// Shows nobody anything: the battle's room itself decides which clients see its objects.
class RoomInterestManagement : public Interest {
 public:
  bool Sees(const NetConnection&, const NetObject&) override { return false; }
  void AddObservers(const NetObject&, std::vector<NetConnection*>&) override {}
  COMPONENT(RoomInterestManagement, Interest)
};
