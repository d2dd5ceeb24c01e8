#include "game/app/states/INMENU_GameManagerState.h"

#include "engine/base/Log.h"
#include "game/app/GameManager.h"
#include "game/data/GameDataLookups.h"

void INMENU_GameManagerState::OnEnter() {
  machine().NumberOfLocalPlayers = 1;
  m_needsToTriggerGameReadyEvent = true;
}

void INMENU_GameManagerState::OnUpdate(float) {
  if (std::exchange(m_needsToTriggerGameReadyEvent, false)) machine().TriggerClientReadyEvent();
}

bool INMENU_GameManagerState::IsStillJoining() const { return IsCurrentState() && machine().manager().IsClientConnected(); }

Task<> INMENU_GameManagerState::JoinBattle() {
  Task<> arena = LoadArena();
  co_await arena;
  if (!IsStillJoining()) co_return;
  machine().manager().client().Ready();
  SendJoinRequest();
  machine().GoToState(GameStateTag::IN_BATTLE);
}

Task<> INMENU_GameManagerState::LoadArena() {
  if (!m_matchmakingService->AllowSceneLoad) {
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneLoad START</color>");
    co_await Until([this] { return m_matchmakingService->AllowSceneLoad || !IsStillJoining(); });
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneLoad END</color>");
  }
  if (!IsStillJoining()) co_return;
  std::string scene = GetStageDefByArenaId(machine().ArenaId).scene.address;
  SceneLoad load = TheWorld().LoadScene(scene, false);
  Task<bool> loading = load.Loaded();
  co_await loading;
  if (!m_matchmakingService->AllowSceneChange) {
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneChange START</color>");
    co_await Until([this] { return m_matchmakingService->AllowSceneChange || !IsStillJoining(); });
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneChange END</color>");
  }
  if (!IsStillJoining()) co_return;
  load.Activate();
  Task<bool> changing = load.Finished();
  bool changed = co_await changing;
  if (!changed) LogError("Error loading scene");
}

void INMENU_GameManagerState::SendJoinRequest() {
  NetClient& client = machine().manager().client();
  JoinMessage join{uint16_t(machine().NumberOfLocalPlayers), machine().MatchmakingTicket, machine().SessionId, machine().UseBots};
  client.Send(join);
  client.Handle<JoinMessage>(*this, [](const JoinMessage&) { LogInfo("ClientOnJoinResponse : JoinMessage"); });
  client.Handle<RoomDisconnectMessage>(*this, [this](const RoomDisconnectMessage& message) { HandleRoomDisconnect(message); });
}

void INMENU_GameManagerState::HandleRoomDisconnect(const RoomDisconnectMessage& message) {
  bool ended = message.reason == RoomDisconnectMessage::ENDED;
  if (ended) machine().ManuallyDisconnectedFromGameServer = true;
  LogInfo("HandleRoomDisconnect: {}", ended ? "ENDED" : "UNKNOWN");
}
