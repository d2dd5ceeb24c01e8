#pragma once
#include "game/battle/monster/StateTags.h"

class MonsterController;

/// What a monster does at present: a class for each StateTags. The server and clients run the same code, but only the server
/// calls Decide().
class MonsterState {
 public:
  explicit MonsterState(MonsterController& monster) : mMonster(monster) {}
  virtual ~MonsterState() = default;
  virtual StateTags Tag() const = 0;

  void Enter();
  /// Lets time pass. `seconds` is the monster's own time.
  void Update(float seconds);
  void Exit() { OnExit(); }

  float Timer = 0;        // seconds that are left, at the state's speed
  float TimeInState = 0;  // seconds since it began, at the state's speed

 protected:
  virtual void OnEnter() {}
  /// How fast time passes in this state. 1 is normal.
  virtual float Speed() const { return 1; }
  /// `stateSeconds` is `seconds` multiplied by Speed().
  virtual void OnUpdate(float /*stateSeconds*/, float /*seconds*/) {}
  virtual void OnExit() {}
  /// Server: called after each update, to enter the next state when it is time.
  virtual void Decide() {}

  MonsterController& mMonster;
};
