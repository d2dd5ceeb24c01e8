#pragma once
#include "game/data/UserData.h"

/// Turns the classroom's surroundings, so that each lesson has another corner of the yard behind it.
class LessonCorner : public Component {
 protected:
  void OnCreate() override;

 private:
  std::vector<float> turns;         // degrees, for each number of battles that the player has won
  std::vector<Ref<Object>> around;  // what is turned; the ring and the light aren't
  Ref<UserData> m_userData;
  COMPONENT(LessonCorner, Component, FIELDS(turns, around) INJECTED(m_userData))
};
