#pragma once
#include "engine/base/Dates.h"
#include "engine/net/NetManager.h"
#include "engine/net/NetRole.h"
#include "game/app/ClientStateMachine.h"
#include "game/contracts/IGameManager.h"

/// The one long-lived object through which the game reaches its state machine: builds one on first use and after every
/// restart, drives it once a frame, and tells it what the game-server client does. In the scene "Bootstrap"; survives.
class GameManager : public NetManager, public IGameManager {
 public:
  /// None until the first scene has made it. Builds the state machine if there is none.
  static GameManager* Instance();
  /// The states of each new machine; tests put their own here.
  static std::function<ClientStateMachine::States()> makeStates;
  Signal<GameStateTag, GameStateTag> OnStateChanged;  // of the present machine, whichever that is: see there

  void StartAsClient() override { machine().GoToState(GameStateTag::INIT); }
  ClientStateMachine& machine();
  /// False when a game server's client is ready already.
  bool TryJoinGameServer(const std::string& address, uint16_t port, std::string matchmakingTicket, std::string arenaId);

  /// Connects to the game server of a battle.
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
  /// The console is there while GameConfig::ENABLE_CONSOLE is 1.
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
