#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

/// Shows how far the start-up is. The bar grows by a hundredth in each frame at most.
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
