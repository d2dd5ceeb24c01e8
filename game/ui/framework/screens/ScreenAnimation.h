#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/Turns.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Plays the states "Show" and "Hide" of the screen's animator, each with a sound. In between, the animator is switched off.
class ScreenAnimation : public Component, public IScreenAnimation {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Animator>;
  Task<> PlayAnimation(std::string animationName) override;
  bool HasAnimation(std::string_view animationName) const override;

 protected:
  void OnCreate() override;

 private:
  std::string showSound, hideSound;  // may be empty
  Ref<Animator> m_animator;
  Latest m_plays;
  COMPONENT(ScreenAnimation, Component, FIELDS(showSound, hideSound))
};
