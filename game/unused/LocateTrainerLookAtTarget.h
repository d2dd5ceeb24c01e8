#pragma once
#include "game/figures/trainer/Character.h"

/// Moves to the height of the node for the character's gender, so that a camera can look there.
class LocateTrainerLookAtTarget : public Component {
 public:
  void Locate();

 protected:
  void OnCreate() override;

 private:
  Ref<Character> m_character;
  Ref<Object> maleOption, femaleOption;
  COMPONENT(LocateTrainerLookAtTarget, Component, FIELDS(maleOption, femaleOption) NAMED(m_character, "character"))
};
