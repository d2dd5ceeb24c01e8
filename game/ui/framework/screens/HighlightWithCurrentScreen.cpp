#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"

#include <algorithm>

#include "engine/base/Threads.h"

void HighlightWithCurrentScreen::OnCreate() {
  m_button = object->Get<Button>();
  if (m_openSprite) m_closedSprite = object->Get<Image>()->sprite();
  if (!m_screenParent) return;
  m_screenParent->OnChildExpected.Connect(this, [this](std::string child) { ShowFor(child); });
}

/// The screen only begins to open in the next frame. Until then the button looks pressed, so that it doesn't flicker.
void HighlightWithCurrentScreen::OnPointerClick(const PointerEvent& event) {
  m_button->OnPointerDown(event);
  Post(m_button, [event](Button& button) { button.OnPointerUp(event); });
}

void HighlightWithCurrentScreen::ShowFor(const std::string& child) {
  bool active = child != m_childScreenNameToHighlight;
  m_button->SetInteractable(active);
  if (m_openSprite)
    object->Get<Image>()->SetSprite(std::ranges::count(m_deeperScreens, child) > 0 ? m_openSprite : m_closedSprite);
  if (m_highlightMode != HighlightMode::RenderToggle) return;
  for (Graphic* graphic : object->AllBelow<Graphic>())
    if (graphic->object->Get<Graphic>() == graphic) graphic->SetEnabled(active);
}
