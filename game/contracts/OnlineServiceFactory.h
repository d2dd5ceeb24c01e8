#pragma once
#include <map>

#include "game/contracts/IOnlineService.h"

/// The backend's clients by name. Each is made and initialized when it is first asked for, and stays.
class OnlineServiceFactory {
 public:
  using Maker = Owned<IOnlineService> (*)();

  static OnlineServiceFactory& Get();
  void Offer(const std::string& name, Maker maker) { m_makers[name] = maker; }
  /// Throws for a name that nobody offers.
  Ref<IOnlineService> GetService(const std::string& name);
  /// For tests: ends all services.
  void Reset() { m_services.clear(); }

 private:
  std::map<std::string, Maker> m_makers;
  std::map<std::string, Owned<IOnlineService>> m_services;
};

/// The one that the game uses: chosen by GameConfig::ONLINE_SERVICE_NAME at the first question.
struct OnlineServiceHelper {
  static Ref<IOnlineService> Instance();
  /// None before the first question.
  static Ref<IOnlineService> Present();
  /// The next question chooses again.
  static void Destroy();
  /// The player was logged in anew in the middle of the game, and this is the new ticket, a credential: other servers take it,
  /// too.
  static Signal<std::string>& SessionRenewed();
};
