#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/Image.h"

/// Base of what people press. Two flags: not interactable, it and all on it look grey; disabled as a component, it keeps
/// its look. Either way it doesn't react.
class Control : public Component, public HandlesPress {
 public:
  using Required = Neighbours<Image>;

  bool interactable() const { return m_interactable; }
  void SetInteractable(bool interactable);
  bool Reacts() const { return IsAwake() && m_interactable; }
  bool LooksGrey() const { return !m_interactable && !m_offSprite; }
  bool pressed() const { return m_pressed; }

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  void OnCreate() override { ShowState(); }
  void OnDisable() override { SetPressed(false); }

 private:
  void SetPressed(bool pressed);
  void ShowState();

  bool m_interactable = true;
  bool m_pressed = false;
  Colour m_normalColor;
  Colour m_pressedColor{0.8f, 0.8f, 0.84f, 1};
  Asset<Sprite> m_pressedSprite;  // instead of the target's own, if it is an image
  Asset<Sprite> m_offSprite;      // while not interactable, instead of grey: the tab that is open
  Ref<Graphic> m_target;          // none: the graphic on its own object
  Ref<Graphic> m_caption;         // gets another colour on the picture for "not interactable"
  Colour m_offCaptionColor;
  COMPONENT(Control, Component,
            NAMED(m_interactable, "interactable") NAMED(m_normalColor, "normalColor") NAMED(m_pressedColor, "pressedColor")
                NAMED(m_pressedSprite, "pressedSprite") NAMED(m_offSprite, "offSprite") NAMED(m_target, "target")
                    NAMED(m_caption, "caption") NAMED(m_offCaptionColor, "offCaptionColor") CALLS(SetInteractable))
};

/// Every control of a tree, hidden ones too.
void SetInteractable(Object& tree, bool interactable);
