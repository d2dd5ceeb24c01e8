#pragma once
#include "game/app/GameManagerState.h"
#include "game/base/AudioManager.h"
#include "game/contracts/ILocalNotifications.h"

/// The first state. It prepares the device, removes what a battle or an earlier run has left, shows the loading screen, and
/// begins to load the menu.
class INIT_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::INIT; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }

 private:
  void OnEnter() override { Start().Forget(); }
  void SetUpPlatform();
  void DropWhatWasBefore();
  /// Goes on even if this state is left, but ends with the state machine.
  Task<> Start();

  Ref<ILocalNotifications> m_localNotifications;
  Ref<AudioManager> m_audio;
  DESCRIBE(INIT_GameManagerState, Nothing, INJECTED(m_localNotifications, m_audio))
};
