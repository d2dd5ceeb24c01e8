#pragma once
#include "engine/animation/Tween.h"
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/data/RankProgress.h"

/// The rank that somebody has reached, with the way to the next one.
class RankStep : public Component {
 public:
  /// The bar fills up from the rank's beginning.
  void Show(int fame);

 private:
  Ref<Image> icon, nextIcon;
  Ref<Slider> bar;
  Ref<Label> name, amount, missing;
  Tween m_filling;
  COMPONENT(RankStep, Component, FIELDS(icon, nextIcon, bar, name, amount, missing))
};
