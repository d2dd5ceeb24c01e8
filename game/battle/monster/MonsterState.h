#pragma once
#include "game/battle/monster/StateTags.h"

class MonsterController;

/// One thing that a monster does, on both sides alike; on the server it also decides what comes next.
class MonsterState {
 public:
  explicit MonsterState(MonsterController& monster) : mMonster(monster) {}
  virtual ~MonsterState() = default;
  virtual StateTags Tag() const = 0;

  void Enter();
  /// In the monster's own time.
  void Update(float seconds);
  void Exit() { OnExit(); }

  float Timer = 0;        // counts down to 0
  float TimeInState = 0;  // seconds, at the state's speed

 protected:
  virtual void OnEnter() {}
  /// How fast it goes; 1 is normal.
  virtual float Speed() const { return 1; }
  /// The first time runs at the state's speed.
  virtual void OnUpdate(float /*stateSeconds*/, float /*seconds*/) {}
  virtual void OnExit() {}
  /// On the server, after each update.
  virtual void Decide() {}

  MonsterController& mMonster;
};
