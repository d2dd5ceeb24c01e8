#include "game/battle-view/MonsterStateMachineBehaviour.h"

#include "game/battle/monster/MonsterController.h"

void MonsterStateMachineBehaviour::Initialize(MonsterController& monster) {
  m_monster = &monster;
  monster.OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController&) { ChangeTo(state); });
  ChangeTo(monster.CurrentStateTag());
}

void MonsterStateMachineBehaviour::ChangeTo(StateTags state) {
  if (state == m_currentState) return;
  StateTags old = std::exchange(m_currentState, state);
  if (old != StateTags::INIT) OnExitState(old);
  if (state != StateTags::INIT) OnEnterState(state);
}
