#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/GameServerMessages.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/data/UserData.h"

/// The state while the player is in the menu. All battles begin here: when a match was found, or when there is one that isn't
/// over yet, the client connects to its game server.
class INMENU_GameManagerState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_MENU; }
  void InjectFrom(Injector& injector) override { injector.Inject(*this); }
  void OnConnectedToServer() override { JoinBattle().Forget(); }
  Task<bool> RejoinBattle() override;

 private:
  void OnEnter() override;
  void OnExit() override;
  void OnUpdate(float dt) override;
  /// Loads the arena and enters the battle. Stops if this state was left, or if the connection has ended.
  Task<> JoinBattle();
  Task<> LoadArena();
  bool IsStillJoining() const;
  void SendJoinRequest();
  void HandleRoomDisconnect(const RoomDisconnectMessage& message);

  Ref<IMatchmakingService> m_matchmakingService;
  Ref<UserData> m_userData;
  Ref<ArenaAdmission> m_arena;
  bool m_needsToTriggerGameReadyEvent = false;
  DESCRIBE(INMENU_GameManagerState, Nothing, INJECTED(m_matchmakingService, m_userData, m_arena))
};
