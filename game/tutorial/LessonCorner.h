#pragma once
#include "game/data/UserData.h"

/// On the classroom's place: turns it about the ring, so that each lesson has another corner of the yard behind it.
class LessonCorner : public Component {
 protected:
  void OnCreate() override;

 private:
  std::vector<float> turns;         // degrees, after as many battles as the player has won
  std::vector<Ref<Object>> around;  // what turns; the ring and the light stay
  Ref<UserData> m_userData;
  COMPONENT(LessonCorner, Component, FIELDS(turns, around) INJECTED(m_userData))
};
