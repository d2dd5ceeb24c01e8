#pragma once
#include "game/base/Contexts.h"
#include "game/data/UserData.h"
#include "game/testscenes/matchmaking/FakeMatchmakingService.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// Shows the search for an opponent. On the keypad 0 opens its screen, and 4 closes it. FakeMatchmakingService reads the other
/// keys.
class MatchmakingUITestInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  /// Binds for the whole project, as the screen belongs to no single scene.
  void BindAll(Injector& injector) override;

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnUpdate(float) override;
  void OnDestroy() override;

 private:
  Task<> Prepare();
  void Open();

  bool m_inTutorial = false;
  bool m_isReady = false;
  Ref<Object> m_portraits;
  Ref<UserData> m_userData;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<MatchmakingScreenController> m_matchmakingScreenController;
  COMPONENT(MatchmakingUITestInstaller, InstallerBase,
            FIELDS(m_inTutorial) INJECTED(m_userData, m_matchmakingService, m_matchmakingScreenController))
};
