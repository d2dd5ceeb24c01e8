#pragma once
#include "engine/objects/Component.h"
#include "game/battle/monster/StateTags.h"

class MonsterController;

/// Base of what follows the states of a battle's monster: hears of each change once, the old state's end first.
class MonsterStateMachineBehaviour : public Component {
 public:
  MonsterController* Monster() const { return m_monster.Get(); }

 protected:
  /// Begins with the state in which the monster is now.
  void Initialize(MonsterController& monster);
  virtual void OnEnterState(StateTags) {}
  virtual void OnExitState(StateTags) {}

 private:
  void ChangeTo(StateTags state);
  Ref<MonsterController> m_monster;
  StateTags m_currentState = StateTags::INIT;
  COMPONENT(MonsterStateMachineBehaviour, Component)
};
