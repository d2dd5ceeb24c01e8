#pragma once
#include "game/app/GameManagerState.h"
#include "game/contracts/ArenaAdmission.h"
#include "game/contracts/GameServerMessages.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/data/UserData.h"

/// The menu game runs. From here leads the only way into a battle: a match that was found, or one that was left unfinished,
/// names a game server, and the connection to it turns into the battle.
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
  /// Whether the matchmaker knows that it still goes on.
  Task<bool> ValidateRoom(std::string roomId);
  /// Stops when the state was left or the connection is gone.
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
