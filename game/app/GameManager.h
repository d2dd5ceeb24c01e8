#pragma once
#include "engine/base/Dates.h"
#include "engine/net/NetManager.h"
#include "engine/net/NetRole.h"
#include "game/app/ClientStateMachine.h"
#include "game/contracts/IGameManager.h"

/// Owns the client's state machine: makes one when it is first needed and after each restart, updates it in each frame, and tells
/// it about the connection to the game server. It belongs to the scene "Bootstrap", and survives all others.
class GameManager : public NetManager, public IGameManager {
 public:
  /// Null until the first scene has been loaded. Makes the state machine if there is none.
  static GameManager* Instance();
  /// Makes the states of each new machine. Tests may replace this.
  static std::function<ClientStateMachine::States()> makeStates;
  Signal<GameStateTag, GameStateTag> OnStateChanged;  // also comes from the state machines of later runs; see ClientStateMachine

  void StartAsClient() override { machine().GoToState(GameStateTag::INIT); }
  ClientStateMachine& machine();
  /// False if there is already a connection to a game server.
  bool TryJoinGameServer(const std::string& address, uint16_t port, std::string matchmakingTicket, std::string arenaId);

  /// Connects to a battle's game server.
  void JoinGameServer(std::string address, uint16_t port, std::string matchmakingTicket, std::string arenaId);
  Task<bool> RejoinBattle() override;
  void DisconnectGracefully(float timeout) override { Disconnect(timeout).Forget(); }
  void RestartGame() override { machine().RestartGame(); }
  void UnlinkAccountAndRestart() override { UnlinkAndRestart().Forget(); }
  GameStateTag CurrentState() const override;
  float LoadingProgress() const override;
  float SceneLoadingProgress() const override { return m_machine ? m_machine->SceneLoadingProgress() : 0; }
  bool IsClientConnected() const override { return ::Role().clientConnected; }
  int LocalPlayerCount() const override { return 1; }

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnUpdate(float dt) override;
  void OnDestroy() override;
  void OnClientConnect() override;
  void OnClientDisconnect() override;
  void OnClientStop() override;

 private:
  /// Creates or destroys the console, as GameConfig::ENABLE_CONSOLE says.
  void InitializeDevConsole();
  void BuildMachine();
  void OnPaused(bool isPaused);
  Task<> Disconnect(float timeout);
  Task<> UnlinkAndRestart();

  DateTime m_pausedAt;
  Ref<Object> m_devConsole;
  Owned<ClientStateMachine> m_machine;
  COMPONENT(GameManager, NetManager)
};
