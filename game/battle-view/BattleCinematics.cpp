#include "game/battle-view/BattleCinematics.h"

#include "engine/objects/Object.h"
#include "game/battle/BattleEvents.h"

void BattleCinematics::OnStateChanged(BattleStates state, float timeInState) {
  bool isIntro = state == BattleStates::PREBATTLE && timeInState < m_introAnimation->duration();
  bool isOutro = state == BattleStates::AFTERMATCH;
  m_introAnimation->object->SetActive(isIntro);
  m_outroAnimation->object->SetActive(isOutro);
  if (isIntro) {
    m_introAnimation->initialTime = timeInState;
    m_introAnimation->Play();
  }
  if (isOutro) m_outroAnimation->Play();
}

void BattleCinematics::OnBattleOutroAnimationEnded() { BattleEvents().OutroAnimationFinished(); }
