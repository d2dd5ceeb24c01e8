#pragma once
#include "game/tutorial/TutorialUtils.h"

/// Lets the tutorial's guide say something in each of her moods, and point at two buttons.
class SampleGuide : public Component {
 protected:
  void OnStart() override { Speak().Forget(); }

 private:
  Routine Speak();
  Ref<TutorialUtils> tutorial;
  Ref<Object> left, right;
  COMPONENT(SampleGuide, Component, FIELDS(tutorial, left, right))
};
