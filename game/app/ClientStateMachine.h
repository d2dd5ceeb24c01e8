#pragma once
#include <functional>
#include <map>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "game/app/GameManagerState.h"
#include "game/app/LoadingProgressReporter.h"
#include "game/base/GameEvents.h"
#include "game/base/SingleThreadBarrier.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/services/telemetry/AnalyticsServiceHelper.h"

class GameManager;

/// The client's game states, of which one is active. GoToState() only chooses the next one, which the next Update() enters. After
/// an error it has no effect any more. A restart destroys this, together with the states and their tasks.
class ClientStateMachine : public Owner {
 public:
  using States = std::vector<Owned<GameManagerStateBase>>;
  ClientStateMachine(GameManager& manager, States states);
  /// Ends the states, their tasks and this object. From then on Update() does nothing.
  void Shutdown();

  void Update(float dt);
  void GoToState(GameStateTag tag);
  GameManagerStateBase* CurrentState() const { return m_current; }
  GameStateTag CurrentStateTag() const { return TagOf(m_current); }
  GameStateTag NextStateTag() const { return TagOf(m_next); }
  /// Whether there was an error, which only a restart can leave.
  bool HasFailed() const { return CurrentStateTag() == GameStateTag::ERROR || NextStateTag() == GameStateTag::ERROR; }
  Signal<GameStateTag, GameStateTag> OnStateChanged;  // the previous state and the next one; isn't sent for the very first state
  /// Leaves the present state without sending OnStateChanged.
  void ExitAndClearCurrentState();

  void SetLastError(GameStatusCode status, NetErrorCode error);
  GameStatusCode GetLastError() const { return m_lastError; }
  NetErrorCode GetLastNetError() const { return m_lastNetError; }
  /// Whether the player's data couldn't be fetched in this start-up. Then every later error is reported as a data error.
  bool HadDataError = false;

  /// Loads the menu's scene. When this is done, and NotifyDataAndSystemsReady() has been called, the menu opens.
  void StartLoadingMenu();
  /// Loads the menu's files early, so that StartLoadingMenu() takes less time.
  void ReadMenuFiles();
  void NotifyDataAndSystemsReady(GameStatusCode status);
  bool IsLoadingMenu() const;
  void ClearMenuLoadingTask() { m_menuLoad = {}; }
  float SceneLoadingProgress() const { return m_menuLoad.progress(); }

  void TriggerClientReadyEvent() { ClientReadyEvent(); }
  Signal<> ClientReadyEvent;
  /// A restart begins, so everybody must let go of what belongs to the present run.
  Signal<> RestartGameEvent;
  /// Shows the loading screen, ends this machine, and loads the first scene again. Only the first call has an effect.
  void RestartGame();

  LoadingProgressReporter& loadingProgressReporter() { return m_reporter; }
  AnalyticsServiceHelper& analytics() { return *m_analyticsServiceHelper; }
  const std::string& TitleIdFromLocalConfig() const { return m_titleIdFromLocalConfig; }
  GameManager& manager() const { return m_manager; }

  // These describe the game server that the client joins.
  std::string SessionId;  // an id in the first message to the server; it is always empty
  std::string MatchmakingTicket;
  std::string ArenaId;
  int16_t NumberOfLocalPlayers = 0;
  bool UseBots = false;
  bool ManuallyDisconnectedFromGameServer = false;  // the game itself has ended the connection, so this isn't an error

  Ref<IMatchmakingService> m_matchmakingService;
  DESCRIBE(ClientStateMachine, Nothing, INJECTED(m_matchmakingService))

 private:
  static GameStateTag TagOf(const GameManagerStateBase* state) { return state ? state->Tag() : GameStateTag::NOSTATE; }
  void UpdateState(float dt);
  void OnSceneAndDataReady(bool success);
  void RenewBarrier();
  Task<> LoadMenu();
  static Task<> Restart(Ref<ClientStateMachine> machine);

  GameManager& m_manager;
  std::map<GameStateTag, Owned<GameManagerStateBase>> m_states;
  GameManagerStateBase* m_current = nullptr;
  GameManagerStateBase* m_next = nullptr;
  GameStatusCode m_lastError = GameStatusCode::OK;
  NetErrorCode m_lastNetError = NetErrorCode::SUCCESS;
  std::unique_ptr<SingleThreadBarrier> m_loadingBarrier;
  SceneLoad m_menuLoad;
  Asset<SceneData> m_menuFiles;
  Template m_firstScreen;
  Template m_place;          // the landscape of the home screen, which is kept for the time after a battle
  Asset<Sound> m_menuMusic;  // is kept until the menu plays it
  bool m_isRestarting = false;
  std::string m_titleIdFromLocalConfig;
  LoadingProgressReporter m_reporter;
  Owned<AnalyticsServiceHelper> m_analyticsServiceHelper = Make<AnalyticsServiceHelper>();
};
