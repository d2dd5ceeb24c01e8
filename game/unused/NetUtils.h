#pragma once
#include <string>
#include <string_view>

#include "engine/net/NetRole.h"
#include "engine/objects/World.h"

class NetConnection;

/// What this process is in a battle over the network.
struct NetUtils {
  static bool IsClient() { return Role().clientReady; }
  static bool IsServer() { return Role().serverActive; }
  static bool IsOffline() { return !IsClient() && !IsServer(); }
  static bool IsListenServer() { return IsClient() && IsServer(); }
  static bool IsDedicatedClient() { return IsClient() && !IsServer(); }
  static bool IsDedicatedServer() { return IsServer() && !IsClient(); }

  /// On a server a copy for all who see it, else one for this process alone. Destroying it is the same for both.
  static Ref<Object> ServerSpawn(const Template& source, NetConnection* owner = nullptr);
};

/// "10.0.0.7:7777" without its port; empty for an address that has none.
std::string GetIpAddressWithoutPort(std::string_view address);
