#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/screens/Screen.h"

enum class HighlightMode { InteractionToggle = 0, RenderToggle = 1 };
ENUM(HighlightMode, InteractionToggle, RenderToggle)

/// Shows on a tab's button that its screen is the one that is open or on its way: the button can't be pressed then, and with
/// RenderToggle doesn't show either.
class HighlightWithCurrentScreen : public Component, public HandlesClick {
 public:
  using Required = Neighbours<Button>;
  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void OnCreate() override;

 private:
  void ShowFor(const std::string& child);

  HighlightMode m_highlightMode = HighlightMode::InteractionToggle;
  Ref<Screen> m_screenParent;
  std::string m_childScreenNameToHighlight;
  std::vector<std::string> m_deeperScreens;  // which belong to it: it looks open, and leads back
  Asset<Sprite> m_openSprite;                // for those
  Asset<Sprite> m_closedSprite;
  Ref<Button> m_button;
  COMPONENT(HighlightWithCurrentScreen, Component,
            FIELDS(m_highlightMode, m_screenParent, m_childScreenNameToHighlight) NAMED(m_deeperScreens, "deeperScreens")
                NAMED(m_openSprite, "openSprite"))
};
