#include "game/battle-view/BattleCinematics.h"

#include "engine/objects/Object.h"
#include "game/battle-view/BattleView.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/Player.h"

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

void BattleCinematics::PlayTrainerIntroAnimation(int side) {
  object->Get<BattleView>()->TrainerOf(size_t(side)).PlayAnimation("BattleIntro");
}

void BattleCinematics::PlayTrainerWinOrLoseAnimation(int side) {
  const BattleView& view = *object->Get<BattleView>();
  if (!view.battle()) return;  // the connection broke during the last film
  std::optional<BattleResult> result = view.battle()->CurrentBattleResult();
  int team = side == 0 ? Player::LocalPlayerTeam() : 1 - Player::LocalPlayerTeam();
  bool isDraw = result.value_or(BattleResult::Draw) == BattleResult::Draw;
  view.TrainerOf(size_t(side)).PlayAnimation(isDraw ? "Draw" : Battle::IsWinner(team, result) ? "Win" : "Lose");
}

void BattleCinematics::OnBattleOutroAnimationEnded() { BattleEvents().OutroAnimationFinished(); }
