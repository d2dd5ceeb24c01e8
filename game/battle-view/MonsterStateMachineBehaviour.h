#pragma once
#include "engine/objects/Component.h"
#include "game/battle/monster/StateTags.h"

class MonsterController;

/// The base of components that follow the states of a monster in battle. For each change they first hear that the old state has
/// ended.
class MonsterStateMachineBehaviour : public Component {
 public:
  MonsterController* Monster() const { return m_monster.Get(); }

 protected:
  /// Begins with the monster's present state.
  void Initialize(MonsterController& monster);
  virtual void OnEnterState(StateTags) {}
  virtual void OnExitState(StateTags) {}

 private:
  void ChangeTo(StateTags state);
  Ref<MonsterController> m_monster;
  StateTags m_currentState = StateTags::INIT;
  COMPONENT(MonsterStateMachineBehaviour, Component)
};
