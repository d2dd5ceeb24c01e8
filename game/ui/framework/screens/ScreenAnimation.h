#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/Turns.h"
#include "game/ui/framework/screens/ScreenContracts.h"

/// Plays the states "Show" and "Hide" of a screen's animator, which rests between them, each with a sound.
class ScreenAnimation : public Component, public IScreenAnimation {
 public:
  static constexpr bool single = true;
  using Required = Neighbours<Animator>;
  Task<> PlayAnimation(std::string animationName) override;
  bool HasAnimation(std::string_view animationName) const override;

 protected:
  void OnCreate() override;

 private:
  std::string showSound, hideSound;  // or none
  Ref<Animator> m_animator;
  Latest m_plays;
  COMPONENT(ScreenAnimation, Component, FIELDS(showSound, hideSound))
};
