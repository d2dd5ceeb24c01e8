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

/// The client's game states, one of them current. GoToState only records the next one; the switch happens with the next
/// update. Lives until a restart: its states, and all that they have under way, end with it.
class ClientStateMachine : public Owner {
 public:
  using States = std::vector<Owned<GameManagerStateBase>>;
  ClientStateMachine(GameManager& manager, States states);
  /// Ends the states with their tasks, and itself. Updates do nothing from then on.
  void Shutdown();

  void Update(float dt);
  void GoToState(GameStateTag tag);
  GameManagerStateBase* CurrentState() const { return m_current; }
  GameStateTag CurrentStateTag() const { return TagOf(m_current); }
  GameStateTag NextStateTag() const { return TagOf(m_next); }
  Signal<GameStateTag, GameStateTag> OnStateChanged;  // previous and next; not for the very first one
  /// Without the state-changed event.
  void ExitAndClearCurrentState();

  void SetLastError(GameStatusCode status, NetErrorCode error);
  GameStatusCode GetLastError() const { return m_lastError; }
  NetErrorCode GetLastNetError() const { return m_lastNetError; }
  /// The data retrieval of this chain failed; every later report counts as a data error then.
  bool HadDataError = false;

  /// The two halves of the way to the menu: the scene, and the data with the systems. When both are in, it goes there.
  void StartLoadingMenu();
  /// Reads the menu's files ahead, so that StartLoadingMenu() is quicker.
  void ReadMenuFiles();
  void NotifyDataAndSystemsReady(GameStatusCode status);
  bool IsLoadingMenu() const;
  void ClearMenuLoadingTask() { m_menuLoad = {}; }
  float SceneLoadingProgress() const { return m_menuLoad.progress(); }

  void TriggerClientReadyEvent() { ClientReadyEvent(); }
  Signal<> ClientReadyEvent;
  /// A restart begins: whatever belongs to the old run lets go of it.
  Signal<> RestartGameEvent;
  /// Shows the loading screen, ends this machine and loads the first scene again. Further calls do nothing.
  void RestartGame();

  LoadingProgressReporter& loadingProgressReporter() { return m_reporter; }
  AnalyticsServiceHelper& analytics() { return *m_analyticsServiceHelper; }
  const std::string& TitleIdFromLocalConfig() const { return m_titleIdFromLocalConfig; }
  GameManager& manager() const { return m_manager; }

  // The game server being joined.
  std::string SessionId;  // the join message's lobby id; never assigned
  std::string MatchmakingTicket;
  std::string ArenaId;
  int16_t NumberOfLocalPlayers = 0;
  bool UseBots = false;
  bool ManuallyDisconnectedFromGameServer = false;  // the disconnection was asked for, so it is no failure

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
  Template m_place;          // of the home screen, which shows it again after each battle
  Asset<Sound> m_menuMusic;  // until the menu plays it
  bool m_isRestarting = false;
  std::string m_titleIdFromLocalConfig;
  LoadingProgressReporter m_reporter;
  Owned<AnalyticsServiceHelper> m_analyticsServiceHelper = Make<AnalyticsServiceHelper>();
};
