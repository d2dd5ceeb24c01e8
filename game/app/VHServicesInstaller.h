#pragma once
#include "game/base/Contexts.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/services/chests/RewardedAdService.h"

/// Creates the services of the whole run. GameConfig names the clients of the backend and the matchmaker.
class VHServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;
  void InitializeAll(Injector& injector) override;

 private:
  Owned<RewardedAdService> m_rewardedAdService;
  Ref<CharacterHeadshotHelper> m_trainerPortraits;
  COMPONENT(VHServicesInstaller, InstallerBase)
};
