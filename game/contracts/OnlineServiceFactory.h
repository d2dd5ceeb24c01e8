#pragma once
#include <map>

#include "game/contracts/IOnlineService.h"

/// Creates clients of the backend by their names. Each is created only once, and kept.
class OnlineServiceFactory {
 public:
  using Maker = Owned<IOnlineService> (*)();

  static OnlineServiceFactory& Get();
  void Offer(const std::string& name, Maker maker) { m_makers[name] = maker; }
  /// Throws if there is no such client.
  Ref<IOnlineService> GetService(const std::string& name);
  /// Destroys all clients, for tests.
  void Reset() { m_services.clear(); }

 private:
  std::map<std::string, Maker> m_makers;
  std::map<std::string, Owned<IOnlineService>> m_services;
};

/// The client that the game uses. The setting GameConfig::ONLINE_SERVICE_NAME chooses it when it is first needed.
struct OnlineServiceHelper {
  static Ref<IOnlineService> Instance();
  /// Empty if no client has been needed yet.
  static Ref<IOnlineService> Present();
  /// Forgets the choice, so that the setting is read again.
  static void Destroy();
  /// Is sent when the player was logged in again during the game. It has the new ticket, which other servers need, too. The
  /// ticket is a secret.
  static Signal<std::string>& SessionRenewed();
};
