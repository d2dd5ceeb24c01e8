#pragma once
#include "game/tutorial/states/MenuStates.h"

/// The base of lessons on the screens of monsters. If the player leaves them, "Cancel" lets the lesson begin again.
class MonsterLesson : public MenuState {
 protected:
  /// The player's monster of this race, which may have evolved. The starter if none is named, or if the player has none.
  std::shared_ptr<MonsterData> Pupil() const;
  std::string race;
  COMPONENT(MonsterLesson, MenuState, FIELDS(race))
};

/// The player opens the monster from the team's screen.
class SelectMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(SelectMonster, MonsterLesson)
};

/// The player raises the monster's level.
class LevelUpMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(LevelUpMonster, MonsterLesson)
};

/// The player opens the page with the monster's colours, and rolls new ones.
class RecolorMonster : public MonsterLesson {
  Routine Play() override;
  COMPONENT(RecolorMonster, MonsterLesson)
};
