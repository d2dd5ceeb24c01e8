#pragma once
#include <string>
#include <string_view>

#include "engine/net/NetRole.h"
#include "engine/objects/World.h"

class NetConnection;

/// Tells which part this process has in a battle over the network.
struct NetUtils {
  static bool IsClient() { return Role().clientReady; }
  static bool IsServer() { return Role().serverActive; }
  static bool IsOffline() { return !IsClient() && !IsServer(); }
  static bool IsListenServer() { return IsClient() && IsServer(); }
  static bool IsDedicatedClient() { return IsClient() && !IsServer(); }
  static bool IsDedicatedServer() { return IsServer() && !IsClient(); }

  /// On a server this makes a copy that all players see, and otherwise one for this process only. Both are destroyed in the same
  /// way.
  static Ref<Object> ServerSpawn(const Template& source, NetConnection* owner = nullptr);
};

/// Gives "10.0.0.7" for "10.0.0.7:7777". Empty if the address has no port.
std::string GetIpAddressWithoutPort(std::string_view address);
