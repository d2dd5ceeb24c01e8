#include "game/battle/monster/MonsterState.h"

#include "game/battle/monster/MonsterController.h"

void MonsterState::Enter() {
  TimeInState = 0;
  OnEnter();
}

void MonsterState::Update(float seconds) {
  float stateSeconds = Speed() * seconds;
  TimeInState += stateSeconds;
  Timer = std::clamp(Timer - stateSeconds, 0.0f, Timer);
  OnUpdate(stateSeconds, seconds);
  if (mMonster.IsServers()) Decide();
}
