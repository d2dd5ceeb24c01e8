#pragma once
#include "game/tutorial/states/MenuStates.h"

/// Base of what is taught on the monsters' screens. Whoever leaves them begins anew: "Cancel".
class MonsterLesson : public MenuState {
 protected:
  /// The starter, or the one of that race.
  std::shared_ptr<MonsterData> Pupil() const;
  std::string race;
  COMPONENT(MonsterLesson, MenuState, FIELDS(race))
};

/// The player opens that monster from the team's screen.
class SelectMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(SelectMonster, MonsterLesson)
};

/// The player lets it grow.
class LevelUpMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(LevelUpMonster, MonsterLesson)
};

/// The player opens the page of its colours, and rolls new ones.
class RecolorMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(RecolorMonster, MonsterLesson)
};
