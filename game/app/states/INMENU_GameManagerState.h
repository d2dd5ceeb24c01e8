#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/GameServerMessages.h"
#include "game/contracts/IMatchmakingService.h"

/// The menu game runs. A connection to a game server turns into a battle.
class INMENU_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_MENU; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }
  void OnConnectedToServer() override { JoinBattle().Forget(); }

 private:
  void OnEnter() override;
  void OnUpdate(float dt) override;
  /// Stops when the state was left or the connection is gone.
  Task<> JoinBattle();
  Task<> LoadArena();
  bool IsStillJoining() const;
  void SendJoinRequest();
  void HandleRoomDisconnect(const RoomDisconnectMessage& message);

  Ref<IMatchmakingService> m_matchmakingService;
  bool m_needsToTriggerGameReadyEvent = false;
  DESCRIBE(INMENU_GameManagerState, Nothing, INJECTED(m_matchmakingService))
};
