#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"

void HighlightWithCurrentScreen::OnCreate() {
  m_button = object->Get<Button>();
  if (m_childScreenNameToHighlight.empty()) return m_button->SetInteractable(false);
  if (!m_screenParent) return;
  m_screenParent->OnCurrentChildChangedEvent().Connect(this, [this](Ref<IScreen> child) { OnChildChanged(child); });
}

void HighlightWithCurrentScreen::OnChildChanged(Ref<IScreen> child) {
  if (!child) return;
  bool active = child->Name() != m_childScreenNameToHighlight;
  m_button->SetInteractable(active);
  if (m_highlightMode != HighlightMode::RenderToggle) return;
  for (Graphic* graphic : object->AllBelow<Graphic>())
    if (graphic->object->Get<Graphic>() == graphic) graphic->SetEnabled(active);
}

void Clickable::OnPointerClick(const PointerEvent& event) {
  if (event.pressed == object) OnClick();
}
