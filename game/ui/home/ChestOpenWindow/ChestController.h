#pragma once
#include "engine/animation/Animator.h"
#include "engine/audio/Source.h"

/// Belongs on a chest's model. The state machine decides how the chest opens, and its clips call this to play sounds.
class ChestController : public Component {
 public:
  using Required = Neighbours<Animator>;
  Signal<> OnOpenAnimationEnded;

  /// Lets the chest fly in from a place on the screen, and tremble for about so many seconds.
  void Begin(Vec3 from, float trembleSeconds);
  void PlayReadyToOpenAnimation() { m_animator->Set("ReadyToOpen", 1); }
  Task<> PlayJumpAnimation();
  /// Shortens the animation when the player taps.
  void Hurry();
  /// Shows the number of rewards that are left. It is hidden if there are none.
  void ShowCount(int left);

  void AnimationEvent_OnChestSpawn();
  void AnimationEvent_OnTremble();
  void AnimationEvent_OnChestOpen();
  void AnimationEvent_OnBounce();
  void AnimationEvent_OnChestOpenFinished() { OnOpenAnimationEnded(); }

 protected:
  void OnCreate() override { m_animator = object->Get<Animator>(); }

 private:
  Ref<Animator> m_animator;
  Ref<Source> m_rattle;
  Ref<Object> m_way;    // holds the chest, and moves it from its slot
  Ref<Object> m_badge;  // has a label
  COMPONENT(ChestController, Component,
            NAMED(m_way, "way") NAMED(m_badge, "badge")
                CALLS(AnimationEvent_OnChestSpawn, AnimationEvent_OnTremble, AnimationEvent_OnChestOpen, AnimationEvent_OnBounce,
                      AnimationEvent_OnChestOpenFinished))
};
