#pragma once
#include "engine/animation/Tween.h"
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/data/RankProgress.h"

/// Shows a player's rank, and how far the next one is.
class RankStep : public Component {
 public:
  /// The bar grows from the beginning of the rank.
  void Show(int fame);

 private:
  Ref<Image> icon, nextIcon;
  Ref<Slider> bar;
  Ref<Label> name, amount, missing;
  Tween m_filling;
  COMPONENT(RankStep, Component, FIELDS(icon, nextIcon, bar, name, amount, missing))
};
