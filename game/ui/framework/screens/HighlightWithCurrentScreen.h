#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/framework/screens/Screen.h"

enum class HighlightMode { InteractionToggle = 0, RenderToggle = 1 };
ENUM(HighlightMode, InteractionToggle, RenderToggle)

/// Belongs on the button of a tab. While the tab's screen is open or opening, the button can't be pressed. With RenderToggle it
/// is also hidden.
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
  std::vector<std::string> m_deeperScreens;  // belong to this tab: the button looks open, but leads back
  Asset<Sprite> m_openSprite;                // is shown for m_deeperScreens
  Asset<Sprite> m_closedSprite;
  Ref<Button> m_button;
  COMPONENT(HighlightWithCurrentScreen, Component,
            FIELDS(m_highlightMode, m_screenParent, m_childScreenNameToHighlight) NAMED(m_deeperScreens, "deeperScreens")
                NAMED(m_openSprite, "openSprite"))
};
