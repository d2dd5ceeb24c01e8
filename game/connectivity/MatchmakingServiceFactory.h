#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IMatchmakingService.h"

/// Creates matchmaking services by their names. Each is created only once, and kept.
struct MatchmakingServiceFactory {
  /// "VRX_MM_SERVICE" asks the matchmaker, and "FAKE_MM_SERVICE" replaces it. Throws for any other name.
  static Ref<IMatchmakingService> GetService(const std::string& name);
  /// Fills the services' injected members. Call this when everything is bound.
  static void InjectAll(Injector& injector);
  /// Destroys the services. GetService() then creates new ones.
  static void Destroy();
};
