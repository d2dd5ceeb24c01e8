#include "game/app/states/INMENU_GameManagerState.h"

#include "engine/base/Attempt.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/app/GameManager.h"
#include "game/base/DataUtils.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/data/GameDataLookups.h"
#include "game/data/UnseenBattle.h"

void INMENU_GameManagerState::OnEnter() {
  machine().NumberOfLocalPlayers = 1;
  m_needsToTriggerGameReadyEvent = true;
  m_matchmakingService->OnMatchmakeStateChangeEvent.Connect(
      this, [this](bool success, const std::optional<ClientMatchmakeResponse>& match) {
        if (success && match && !match->ServerAddress.empty())
          machine().manager().JoinGameServer(match->ServerAddress, uint16_t(match->ServerPort), match->Ticket, match->ArenaId);
      });
}

void INMENU_GameManagerState::OnExit() { m_matchmakingService->OnMatchmakeStateChangeEvent.Disconnect(this); }

void INMENU_GameManagerState::OnUpdate(float) {
  if (std::exchange(m_needsToTriggerGameReadyEvent, false)) machine().TriggerClientReadyEvent();
}

// --- An unfinished battle ---

Task<bool> INMENU_GameManagerState::RejoinBattle() {
  constexpr double longestAbsence = 75;  // seconds for which a battle waits for a player
  std::string record = m_userData->ReconnectionData;
  double age = (DateTimeHelper::UtcNow() - m_userData->ReconnectionDataTimeStamp).TotalSeconds();
  if (record.empty() || age > GameConfig::MATCH_TICKET_CLIENT_EXPIRATION) co_return false;
  std::vector<std::string_view> fields = Split(record, '@');  // the arena, the ticket, the server's address and the room
  std::optional<HostAndPort> server = fields.size() == 4 ? ParseHostAndPort(fields[2]) : std::nullopt;
  if (!server) {
    std::string_view kind = fields.size() == 4 ? "" : " (invalid length)";
    LogError("Invalid match info{} found in player data", kind);  // isn't logged, as it contains the ticket
    co_return false;
  }
  std::string room(fields[3]);
  bool isInDoubt = room == m_userData->roomInDoubt;
  if (isInDoubt && Time().real > m_userData->doubtEnds) co_return false;
  std::optional<ClientValidateRoomResponse> answer =
      co_await Attempt(m_matchmakingService->ClientValidateRoom(room), "Whether the battle still goes on is unknown");
  if (!answer || !answer->valid || !IsCurrentState()) co_return false;
  if (!isInDoubt) m_userData->doubtEnds = Time().real + longestAbsence;
  m_userData->roomInDoubt = room;
  machine().manager().JoinGameServer(server->host, server->port, std::string(fields[1]), std::string(fields[0]));
  co_return true;
}

// --- The way into the arena ---

bool INMENU_GameManagerState::IsStillJoining() const { return IsCurrentState() && machine().manager().IsClientConnected(); }

Task<> INMENU_GameManagerState::JoinBattle() {
  co_await LoadArena();
  if (!IsStillJoining()) co_return;
  machine().manager().client().Ready();
  SendJoinRequest();
  machine().GoToState(GameStateTag::IN_BATTLE);
}

Task<> INMENU_GameManagerState::LoadArena() {
  if (!m_arena->mayLoad) {
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneLoad START</color>");
    co_await Until([this] { return m_arena->mayLoad || !IsStillJoining(); });
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneLoad END</color>");
  }
  if (!IsStillJoining()) co_return;
  std::string scene = GetStageDefByArenaId(machine().ArenaId).scene.address;
  SceneLoad load = TheWorld().LoadScene(scene, false);
  co_await load.Loaded();
  if (!m_arena->mayShow) {
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneChange START</color>");
    co_await Until([this] { return m_arena->mayShow || !IsStillJoining(); });
    LogInfo("<color=cyan>Waiting for matchmaking service to AllowSceneChange END</color>");
  }
  if (!IsStillJoining()) co_return;
  load.Activate();
  bool changed = co_await load.Finished();
  if (!changed) LogError("Error loading scene");
}

void INMENU_GameManagerState::SendJoinRequest() {
  NetClient& client = machine().manager().client();
  JoinMessage join{uint16_t(machine().NumberOfLocalPlayers), machine().MatchmakingTicket, machine().SessionId, machine().UseBots};
  client.Send(join);
  UnseenBattle::Begin(*m_userData);
  client.Handle<JoinMessage>(*this, [this](const JoinMessage&) {
    LogInfo("ClientOnJoinResponse : JoinMessage");
    m_userData->roomInDoubt.clear();
  });
  client.Handle<RoomDisconnectMessage>(*this, [this](const RoomDisconnectMessage& message) { HandleRoomDisconnect(message); });
}

void INMENU_GameManagerState::HandleRoomDisconnect(const RoomDisconnectMessage& message) {
  m_userData->doubtEnds = 0;
  bool ended = message.reason == RoomDisconnectMessage::ENDED;
  bool isWaitingForArena = IsCurrentState();  // then the player must be told, or would wait for ever
  if (ended && !isWaitingForArena) machine().ManuallyDisconnectedFromGameServer = true;
  LogInfo("HandleRoomDisconnect: {}", ended ? "ENDED" : "UNKNOWN");
}
