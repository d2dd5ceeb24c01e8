#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// The matchmaking services by name. Each is made and initialized when it is first asked for, and stays.
struct MatchmakingServiceFactory {
  /// "VRX_MM_SERVICE" asks the matchmaker, "FAKE_MM_SERVICE" nobody. Throws for any other name.
  static Ref<IMatchmakingService> GetService(const std::string& name);
  /// Gives them what they need of others, once that is bound.
  static void InjectAll(Injector& injector);
  /// Ends them; the next question makes new ones.
  static void Destroy();
};
