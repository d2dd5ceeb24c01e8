#pragma once
#include "engine/base/Task.h"
#include "game/base/Injector.h"
#include "game/contracts/GameStates.h"

class ClientStateMachine;

/// Base of all game states. The state machine owns one object of each class. When it ends, so do tasks that are members of a
/// state. A task that must not go on after its state was left has to check IsCurrentState().
class GameManagerStateBase : public Owner {
 public:
  virtual GameStateTag Tag() const = 0;
  void Initialize(ClientStateMachine& machine) { m_machine = &machine; }
  void Enter();
  void Exit();
  void Update(float dt) { OnUpdate(dt); }
  /// Fills the state's injected members.
  virtual void InjectFrom(Injector&) {}

  /// The client is connected to a game server.
  virtual void OnConnectedToServer() {}
  /// Does what IGameManager::RejoinBattle() says.
  virtual Task<bool> RejoinBattle() { return DoneTask(false); }
  /// The battle is over, and the game has ended the connection.
  virtual void StopClient() {}
  /// The connection to the game server has ended, for whatever reason.
  virtual void OnStopClient() {}

  float CurrentProgress() const { return m_currentProgress; }
  bool IsCurrentState() const { return m_isCurrentState; }

 protected:
  virtual void OnEnter() {}
  virtual void OnUpdate(float /*dt*/) {}
  virtual void OnExit() {}
  ClientStateMachine& machine() const { return *m_machine; }

  float m_currentProgress = 0;  // 1 when the state has done its work

 private:
  ClientStateMachine* m_machine = nullptr;  // owns this state
  bool m_isCurrentState = false;
  double m_entered = 0;  // real time in seconds
};
