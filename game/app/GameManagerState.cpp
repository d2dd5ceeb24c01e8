#include "game/app/GameManagerState.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"

void GameManagerStateBase::Enter() {
  LogInfo("[GameManagerState] - OnEnter {}", NameOf(Tag()));
  m_entered = Time().real;
  m_currentProgress = 0;
  m_isCurrentState = true;
  OnEnter();
}

void GameManagerStateBase::Exit() {
  LogInfo("[GameManagerState] - OnExit {} : Elapsed {} ms", NameOf(Tag()), long((Time().real - m_entered) * 1000));
  m_isCurrentState = false;
  OnExit();
}
