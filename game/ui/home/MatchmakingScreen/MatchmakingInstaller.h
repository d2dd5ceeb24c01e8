#pragma once
#include "game/base/Contexts.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// Brings the matchmaking screen's controller and model for the whole run. On the project's context, after the permanent layer.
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
