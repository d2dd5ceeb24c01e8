#pragma once
#include "game/base/Contexts.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// Creates the controller and the model of the matchmaking screen for the whole run. It belongs to the project's context, after
/// PermanentUIInstaller.
class MatchmakingInstaller : public InstallerBase {
 public:
  void CreateAll() override { Provide<UIMatchmakingScreenModel, MatchmakingScreenController>(); }
  void InitializeAll(Injector& injector) override { injector.Get<MatchmakingScreenController>()->Initialize(); }
  COMPONENT(MatchmakingInstaller, InstallerBase)
};
