#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/Image.h"

/// The base of everything that people press. A control that isn't interactable doesn't react, and looks grey with all that is on
/// it. One that is disabled as a component doesn't react either, but looks as always.
class Control : public Component, public HandlesPress {
 public:
  using Required = Neighbours<Image>;

  bool interactable() const { return m_interactable; }
  void SetInteractable(bool interactable);
  bool Reacts() const { return IsAwake() && m_interactable; }
  bool LooksGrey() const { return !m_interactable && !m_offSprite; }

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
  Asset<Sprite> m_pressedSprite;  // what the target shows while it is pressed, if it is an Image
  Asset<Sprite> m_offSprite;      // what it shows instead of looking grey, as the tab that is open
  Ref<Graphic> m_target;          // the graphic that shows the state; without one it is the control's own
  Ref<Graphic> m_caption;         // has m_offCaptionColor while m_offSprite shows
  Colour m_offCaptionColor;
  COMPONENT(Control, Component,
            NAMED(m_interactable, "interactable") NAMED(m_normalColor, "normalColor") NAMED(m_pressedColor, "pressedColor")
                NAMED(m_pressedSprite, "pressedSprite") NAMED(m_offSprite, "offSprite") NAMED(m_target, "target")
                    NAMED(m_caption, "caption") NAMED(m_offCaptionColor, "offCaptionColor") CALLS(SetInteractable))
};

/// Sets all controls of a tree, also on inactive objects.
void SetInteractable(Object& tree, bool interactable);
