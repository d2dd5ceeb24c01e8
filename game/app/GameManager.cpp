#include "game/app/GameManager.h"

#include "engine/base/Log.h"
#include "engine/device/App.h"
#include "game/app/states/States.h"
#include "game/base/GameConfig.h"

std::function<ClientStateMachine::States()> GameManager::makeStates = MakeClientStates;

GameManager* GameManager::Instance() {
  static Ref<GameManager> instance;
  if (!instance) instance = TheWorld().First<GameManager>();
  return instance.Get();
}

void GameManager::OnCreate() {
  if (world().All<GameManager>().size() > 1) return world().Destroy(object);  // came again with the first scene
  world().SurviveScenes(*object);
  SetGameManager(this);
  m_client = Make<NetClient>(world());
  m_client->connected.Connect(this, [this] {
    if (GameManagerStateBase* state = machine().CurrentState()) state->OnConnectedToServer();
  });
  m_client->disconnected.Connect(this, [this] { OnClientDisconnected(); });
  m_client->stopped.Connect(this, [this] { OnClientStopped(); });
  LogInfo("Game Version {}", App().version);
}

void GameManager::OnDestroy() {
  if (m_machine) m_machine->Shutdown();
}

ClientStateMachine& GameManager::machine() {
  if (!m_machine || m_machine->Ended()) BuildMachine();
  return *m_machine;
}

void GameManager::BuildMachine() {
  m_machine = Make<ClientStateMachine>(*this, makeStates());
  ProjectContext::Instance().injector().Inject(*m_machine);
  m_machine->ClientReadyEvent.Connect(this, [this] { ClientReadyEvent(); });
  m_machine->RestartGameEvent.Connect(this, [this] { m_client->Stop(); });
}

void GameManager::OnUpdate(float dt) {
  if (m_machine) m_machine->Update(dt);
}

GameStateTag GameManager::CurrentState() const { return m_machine ? m_machine->CurrentStateTag() : GameStateTag::NOSTATE; }
float GameManager::LoadingProgress() const { return m_machine ? m_machine->loadingProgressReporter().GetLoadingProgress() : 0; }

bool GameManager::TryJoinGameServer(const std::string& address, uint16_t port, std::string matchmakingTicket, std::string arenaId) {
  ClientStateMachine& joining = machine();
  joining.ManuallyDisconnectedFromGameServer = false;
  if (m_client->IsReady()) return false;
  joining.ArenaId = std::move(arenaId);
  joining.MatchmakingTicket = std::move(matchmakingTicket);
  return m_client->Start(MakeUdpTransport(), address, port);
}

void GameManager::JoinGameServer(std::string address, uint16_t port, std::string matchmakingTicket, std::string arenaId) {
  if (TryJoinGameServer(address, port, std::move(matchmakingTicket), std::move(arenaId)))
    LogInfo("Joining game server at {} : {}", address, port);
}

void GameManager::OnClientDisconnected() {
  LogInfo("OnClientDisconnect: {}", m_client->failure());
  if (m_machine && m_machine->ManuallyDisconnectedFromGameServer) return;
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::DISCONNECTED_FROM_GAMESERVER);
}

void GameManager::OnClientStopped() {
  LogInfo("OnStopClient");
  GameManagerStateBase* state = m_machine ? m_machine->CurrentState() : nullptr;
  if (state) state->OnStopClient();
}

Task<> GameManager::Disconnect(float timeout) {
  Ref<ClientStateMachine> leaving = &machine();
  leaving->ManuallyDisconnectedFromGameServer = true;
  m_client->Disconnect();
  co_await Seconds(timeout);
  leaving->ManuallyDisconnectedFromGameServer = true;
  m_client->Stop();
  co_await EndOfFrame();
  if (GameManagerStateBase* state = leaving->CurrentState()) state->StopClient();
}
