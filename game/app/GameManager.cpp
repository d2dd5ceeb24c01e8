#include "game/app/GameManager.h"

#include "engine/base/Log.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/objects/TemplateData.h"
#include "game/app/states/States.h"
#include "game/base/Contexts.h"
#include "game/base/GameConfig.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MainMenuManager.h"
#include "game/data/UserData.h"

std::function<ClientStateMachine::States()> GameManager::makeStates = MakeClientStates;

GameManager* GameManager::Instance() { return dynamic_cast<GameManager*>(NetManager::Instance()); }

namespace {
/// Finds a level by its name in the settings. For an unknown name only errors are logged.
LogLevel LevelCalled(std::string_view name) {
  if (name == "Log") return LogLevel::Info;
  return name == "Warning" ? LogLevel::Warning : LogLevel::Error;
}
}  // namespace

void GameManager::OnCreate() {
  NetManager::OnCreate();
  if (Instance() != this) return;  // a restart has loaded the first scene again, and this second manager is destroyed
  SetGameManager(this);
  LogInfo("Game Version {}", App().version);
}

void GameManager::OnStart() {
  SetMinLogLevel(LevelCalled(GameConfig::LOG_FILTER_TYPE));
  GameConfig::UserConfigLoadedToPlayerPrefsEvent.Connect(this, [this] { InitializeDevConsole(); });
  InitializeDevConsole();
  App().paused.Connect(this, &GameManager::OnPaused);
}

/// A game server gives up players who were silent for 15 seconds. After such a pause the game joins the battle again at once.
void GameManager::OnPaused(bool isPaused) {
  constexpr double serversPatience = 15;
  if (isPaused)
    m_pausedAt = Clock().Now();
  else if (IsClientConnected() && (Clock().Now() - m_pausedAt).TotalSeconds() > serversPatience)
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::DISCONNECTED_IN_BACKGROUND);
}

void GameManager::InitializeDevConsole() {
  bool isWanted = GameConfig::ENABLE_CONSOLE == 1;
  if (isWanted == bool(m_devConsole)) return;
  if (!isWanted) return world().Destroy(m_devConsole);
  Template console = Assets().Now<TemplateData>("Prefabs/DebugConsole");
  m_devConsole = world().Instantiate(console, nullptr,
                                     [](Object& object) { ProjectContext::Instance().injector().InjectAllComponents(object); });
  world().SurviveScenes(*m_devConsole);
}

void GameManager::OnDestroy() {
  if (m_machine) m_machine->Shutdown();
  NetManager::OnDestroy();
}

ClientStateMachine& GameManager::machine() {
  if (!m_machine || m_machine->Ended()) BuildMachine();
  return *m_machine;
}

void GameManager::BuildMachine() {
  m_machine = Make<ClientStateMachine>(*this, makeStates());
  ProjectContext::Instance().injector().Inject(*m_machine);
  m_machine->ClientReadyEvent.Connect(this, [this] { ClientReadyEvent(); });
  m_machine->OnStateChanged.Connect(this, [this](GameStateTag before, GameStateTag now) { OnStateChanged(before, now); });
  m_machine->RestartGameEvent.Connect(this, [this] { StopClient(); });
}

void GameManager::OnUpdate(float dt) {
  if (m_machine) m_machine->Update(dt);
}

GameStateTag GameManager::CurrentState() const { return m_machine ? m_machine->CurrentStateTag() : GameStateTag::NOSTATE; }
float GameManager::LoadingProgress() const { return m_machine ? m_machine->loadingProgressReporter().GetLoadingProgress() : 0; }

bool GameManager::TryJoinGameServer(const std::string& address, uint16_t port, std::string matchmakingTicket,
                                    std::string arenaId) {
  ClientStateMachine& joining = machine();
  joining.ManuallyDisconnectedFromGameServer = false;
  if (client().IsReady()) return false;
  joining.ArenaId = std::move(arenaId);
  joining.MatchmakingTicket = std::move(matchmakingTicket);
  this->address = address;
  this->port = port;
  return StartClient();
}

void GameManager::JoinGameServer(std::string address, uint16_t port, std::string matchmakingTicket, std::string arenaId) {
  if (TryJoinGameServer(address, port, std::move(matchmakingTicket), std::move(arenaId)))
    LogInfo("Joining game server at {} : {}", address, port);
}

Task<bool> GameManager::RejoinBattle() {
  GameManagerStateBase* state = m_machine ? m_machine->CurrentState() : nullptr;
  return state ? state->RejoinBattle() : DoneTask(false);
}

void GameManager::OnClientConnect() {
  if (GameManagerStateBase* state = machine().CurrentState()) state->OnConnectedToServer();
}

void GameManager::OnClientDisconnect() {
  LogInfo("OnClientDisconnect: {}", client().failure());
  if (m_machine && m_machine->ManuallyDisconnectedFromGameServer) return;
  NetErrorCode code = App().JustResumed() ? NetErrorCode::DISCONNECTED_IN_BACKGROUND : NetErrorCode::DISCONNECTED_FROM_GAMESERVER;
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, code);
}

void GameManager::OnClientStop() {
  LogInfo("OnStopClient");
  GameManagerStateBase* state = m_machine ? m_machine->CurrentState() : nullptr;
  if (state) state->OnStopClient();
}

Task<> GameManager::Disconnect(float timeout) {
  Ref<ClientStateMachine> leaving = &machine();
  leaving->ManuallyDisconnectedFromGameServer = true;
  client().Disconnect();
  co_await Seconds(timeout);
  if (!leaving) co_return;  // the game has started again meanwhile
  leaving->ManuallyDisconnectedFromGameServer = true;
  StopClient();
  co_await EndOfFrame();
  if (GameManagerStateBase* state = leaving->CurrentState()) state->StopClient();
}

namespace {
/// Otherwise the phone might be given away while the account still opens on it.
Task<> TellThatNobodyHasLeft() {
  std::vector<std::string> buttons{GetLocalizedValue("dialog_ok")};
  Task<int> told = Alert(GetLocalizedValue("account_title"), GetLocalizedValue("account_not_left"), buttons);
  co_await First(told);  // also goes on if the alert was closed without an answer
}
}  // namespace

Task<> GameManager::UnlinkAndRestart() {
  bool isPlayersWish = MainMenuManager::DataRetrieved;  // otherwise the game gives up an account by itself, before the menu opens
  Injector& services = ProjectContext::Instance().injector();
  Ref<UserData> userData = services.Get<UserData>();
  Ref<ClientStateMachine> leaving = &machine();
  OnlineOutcome outcome = co_await services.Get<IOnlineService>()->UnlinkDeviceID(DeviceId());
  if (!outcome) {
    LogError("Unlink Device error: {}", NameOf(outcome.error));
    if (isPlayersWish) co_await TellThatNobodyHasLeft();
    if (!leaving) co_return;  // the game has started again meanwhile, for example because the connection was lost
  }
  userData->trainerSkinID = -1;
  userData->ClearSessionToken();
  services.Get<ISocialClientService>()->Disconnect();  // this connection belongs to the old player
  RestartGame();
}
