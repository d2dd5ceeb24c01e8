#pragma once
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/base/Task.h"
#include "engine/base/Time.h"
#include "engine/ui/controls/Control.h"

/// Lets a control give way under the finger and spring back, and sounds when it is let go; a grey one shakes its head. Along
/// `scaleOnPressed` the first half is the press, where it stays while the finger is down; the second half is the release.
class PressFeedback : public Component, public HandlesPress {
 public:
  static constexpr bool single = true;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  /// Shakes its head. For what looks as always, but refuses something.
  void Refuse();
  /// Of the next touches.
  void SetSound(std::string clipName) { clickAudioClipName = std::move(clipName); }

 protected:
  void OnCreate() override;
  /// At rest at once: nobody tells it of the release.
  void OnDisable() override;

 private:
  /// Runs only while something moves, since there are thousands of buttons on closed screens.
  Task<> Move();
  void BeginMove();
  bool Moves() const { return m_wasPressed || m_wasReleased || m_animatingPress || m_animatingRelease; }
  void Step();
  void ShowScale();
  /// Whether the control reacts at all.
  bool IsOpen() const { return !m_control || m_control->interactable() || ignoreButtonInteractableState; }

  Ref<Object> scaled;  // none: its own object
  Curve scaleOnPressed;
  float scaleSpeed = 0;                        // of the curve's time, a second
  bool ignoreButtonInteractableState = false;  // also when the control is not interactable
  bool enableAnimation = true;
  bool enableSound = true;
  std::string clickAudioClipName = "ButtonClick";

  float m_t = 0;
  bool m_wasPressed = false, m_wasReleased = false;  // waits for the next step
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
