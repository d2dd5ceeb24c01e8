#pragma once
#include "engine/animation/Animator.h"
#include "engine/audio/Source.h"

/// On a chest's model: its machine decides how it opens, this tells the sounds and the moments of it.
class ChestController : public Component {
 public:
  using Required = Neighbours<Animator>;
  Signal<> OnOpenAnimationEnded;

  /// It comes from a place of the screen, and trembles for about so many seconds at least.
  void Begin(Vec3 from, float trembleSeconds);
  void PlayReadyToOpenAnimation() { m_animator->Set("ReadyToOpen", 1); }
  Task<> PlayJumpAnimation();
  /// For the impatient.
  void Hurry();
  /// On its badge; none below 1.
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
  Ref<Object> m_way;    // holds the chest, and brings it from its slot
  Ref<Object> m_badge;  // with a label
  COMPONENT(ChestController, Component,
            NAMED(m_way, "way") NAMED(m_badge, "badge")
                CALLS(AnimationEvent_OnChestSpawn, AnimationEvent_OnTremble, AnimationEvent_OnChestOpen, AnimationEvent_OnBounce,
                      AnimationEvent_OnChestOpenFinished))
};
