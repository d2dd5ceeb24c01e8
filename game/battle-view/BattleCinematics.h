#pragma once
#include "engine/animation/Timeline.h"
#include "game/battle/BattleRecords.h"

/// The short films before and after a fight.
class BattleCinematics : public Component {
 public:
  /// Who comes late joins a film where it stands.
  void OnStateChanged(BattleStates state, float timeInState);

  // Called by the films. Side 0 is the player's.
  void PlayTrainerIntroAnimation(int side);
  void PlayTrainerWinOrLoseAnimation(int side);
  /// Called by the last film: the result may show.
  void OnBattleOutroAnimationEnded();

 private:
  Ref<Timeline> m_introAnimation, m_outroAnimation;
  COMPONENT(BattleCinematics, Component,
            NAMED(m_introAnimation, "intro") NAMED(m_outroAnimation, "outro")
                CALLS(PlayTrainerIntroAnimation, PlayTrainerWinOrLoseAnimation, OnBattleOutroAnimationEnded))
};
