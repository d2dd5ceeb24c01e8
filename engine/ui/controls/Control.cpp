/*
 * Turns presses and the interactable flag into tints and sprites: whatever changes either flag
 * calls ShowState, which derives the look anew from both.
 */
#include "engine/ui/controls/Control.h"

#include "engine/objects/Object.h"

void Control::SetInteractable(bool interactable) {
  if (interactable == m_interactable) return;
  m_interactable = interactable;
  // A press can't outlast this, and must end before ShowState reads it.
  m_pressed = m_pressed && interactable;
  ShowState();
  object->MarkChanged(ChangedLook);
}

void Control::OnPointerDown(const PointerEvent&) { SetPressed(Reacts()); }
void Control::OnPointerUp(const PointerEvent&) { SetPressed(false); }

void Control::SetPressed(bool pressed) {
  if (pressed == m_pressed) return;
  m_pressed = pressed;
  ShowState();
}

void Control::ShowState() {
  if (m_caption) m_caption->SetTint(m_interactable ? Colour() : m_offCaptionColor);
  Graphic* target = m_target ? m_target.Get() : object->Get<Graphic>();
  if (!target) return;
  target->SetTint(m_pressed ? m_pressedColor : m_normalColor);
  Image* image = dynamic_cast<Image*>(target);
  // Without either sprite the image's override stays untouched.
  if (!image || !(m_pressedSprite || m_offSprite)) return;
  // Off wins over pressed; with neither, an empty asset is passed.
  image->SetOverride(!m_interactable ? m_offSprite : m_pressed ? m_pressedSprite : Asset<Sprite>());
}

void SetInteractable(Object& tree, bool interactable) {
  for (Control* control : tree.AllBelow<Control>(true)) control->SetInteractable(interactable);
}
