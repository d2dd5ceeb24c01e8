#pragma once
#include "game/base/Contexts.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// Creates the controller and the model of the matchmaking screen for the whole run. It belongs to the project's context, after
/// PermanentUIInstaller.
class MatchmakingInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override { injector.Inject(*m_controller); }
  void InitializeAll() override { m_controller->Initialize(); }

 private:
  Owned<UIMatchmakingScreenModel> m_model;
  Owned<MatchmakingScreenController> m_controller;
  COMPONENT(MatchmakingInstaller, InstallerBase)
};
