#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

/// Follows the start-up's milestones, at most a hundredth of the bar in each frame.
class UILoadingBar : public Component {
 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  void Show(float fill);

  Ref<Image> bar;
  Ref<Label> text;
  bool shouldUpdate = true;
  COMPONENT(UILoadingBar, Component, FIELDS(bar, text, shouldUpdate))
};
