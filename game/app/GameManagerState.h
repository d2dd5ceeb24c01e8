#pragma once
#include "engine/base/Task.h"
#include "game/base/Injector.h"
#include "game/contracts/GameStates.h"

class ClientStateMachine;

/// Base of every game state: one object each, owned by the state machine. A task that is a state's member ends with the
/// machine; what must not go on after the state was left asks IsCurrentState().
class GameManagerStateBase : public Owner {
 public:
  virtual GameStateTag Tag() const = 0;
  void Initialize(ClientStateMachine& machine) { m_machine = &machine; }
  void Enter();
  void Exit();
  void Update(float dt) { OnUpdate(dt); }
  /// Fills the members that the state's description marks as injected.
  virtual void InjectFrom(Injector&) {}

  /// The game-server client of the networking layer has connected.
  virtual void OnConnectedToServer() {}
  /// See IGameManager.
  virtual Task<bool> RejoinBattle() { return DoneTask(false); }
  /// Asked to stop the client, at the end of a battle.
  virtual void StopClient() {}
  /// The client has stopped, for whatever reason.
  virtual void OnStopClient() {}

  float CurrentProgress() const { return m_currentProgress; }
  bool IsCurrentState() const { return m_isCurrentState; }

 protected:
  virtual void OnEnter() {}
  virtual void OnUpdate(float /*dt*/) {}
  virtual void OnExit() {}
  ClientStateMachine& machine() const { return *m_machine; }

  float m_currentProgress = 0;  // 1 when the state's work is done

 private:
  ClientStateMachine* m_machine = nullptr;  // owns this state
  bool m_isCurrentState = false;
  double m_entered = 0;  // real time, seconds
};
