#pragma once
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "engine/ui/controls/Control.h"

/// Makes a control smaller while it is pressed, and plays a sound when it is released. A disabled control shakes instead. The
/// first half of `scaleOnPressed` is for pressing, and the second half for releasing.
class PressFeedback : public Component, public HandlesPress {
 public:
  static constexpr bool single = true;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  /// Shakes the control. This is for one that looks as always, but refuses something.
  void Refuse();
  /// Changes the sound for later touches.
  void SetSound(std::string clipName) { clickAudioClipName = std::move(clipName); }

 protected:
  void OnCreate() override;
  /// Returns to the normal size at once, as a disabled component isn't told of the release.
  void OnDisable() override;

 private:
  /// Only runs while something moves. The menu has thousands of buttons on closed screens.
  Task<> Move();
  void BeginMove();
  bool Moves() const { return m_wasPressed || m_wasReleased || m_animatingPress || m_animatingRelease; }
  void Step();
  void ShowScale();
  /// Whether the control can be used.
  bool IsOpen() const { return !m_control || m_control->interactable() || ignoreButtonInteractableState; }

  Ref<Object> scaled;  // if it isn't set, its own object
  Curve scaleOnPressed;
  float scaleSpeed = 0;                        // how fast the curve is played
  bool ignoreButtonInteractableState = false;  // whether it also reacts if the control is disabled
  bool enableAnimation = true;
  bool enableSound = true;
  std::string clickAudioClipName = "ButtonClick";

  float m_t = 0;
  bool m_wasPressed = false, m_wasReleased = false;  // is handled in the next step
  bool m_animatingPress = false, m_animatingRelease = false;
  Vec3 m_initialScale{1, 1, 1};
  Ref<Control> m_control;
  FixedSteps m_steps{0.02f};
  Task<> m_move;
  Tween m_refusal;
  COMPONENT(PressFeedback, Component,
            FIELDS(scaled, scaleOnPressed, scaleSpeed, ignoreButtonInteractableState, enableAnimation, enableSound,
                   clickAudioClipName))
};

class CustomButton : public PressFeedback {
  COMPONENT(CustomButton, PressFeedback)
};
class CustomToggle : public PressFeedback {
  COMPONENT(CustomToggle, PressFeedback)
};
