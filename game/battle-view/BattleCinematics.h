#pragma once
#include "engine/animation/Timeline.h"
#include "game/battle/BattleRecords.h"

/// Plays the short films before and after a fight.
class BattleCinematics : public Component {
 public:
  /// If a client joins during a film, it begins in the middle.
  void OnStateChanged(BattleStates state, float timeInState);

  // The films call these. Side 0 is the player's.
  void PlayTrainerIntroAnimation(int side);
  void PlayTrainerWinOrLoseAnimation(int side);
  /// The last film calls this at its end. Then the result appears.
  void OnBattleOutroAnimationEnded();

 private:
  Ref<Timeline> m_introAnimation, m_outroAnimation;
  COMPONENT(BattleCinematics, Component,
            NAMED(m_introAnimation, "intro") NAMED(m_outroAnimation, "outro")
                CALLS(PlayTrainerIntroAnimation, PlayTrainerWinOrLoseAnimation, OnBattleOutroAnimationEnded))
};
