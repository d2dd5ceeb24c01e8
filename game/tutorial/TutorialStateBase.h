#pragma once
#include "engine/animation/StateHook.h"
#include "game/tutorial/TutorialUtils.h"

/// Base of the states in a step's machine. What a state does is a routine, which ends with it and takes along whatever it has put
/// on the screen; so a state can be left at any moment. Its members are filled anew at each entry.
class TutorialStateBase : public StateHook {
 protected:
  virtual Routine Play() { return Idle(); }

  // What leads on, by the switches of that name. Only the present state can set them.
  void ContinueToNextStep() { Set("Done"); }
  void AcceptProposal() { Set("Accept"); }
  void CancelProposal() { Set("Cancel"); }
  void ContinueToBattle() { Set("Battle"); }
  void ContinueToMenu() { Set("Menu"); }

  TutorialUtils& utils() const { return *object->Get<TutorialUtils>(); }
  CharacterManager& guide() const { return utils().guide(); }
  /// What the guide says here, with a name in its hole; done when it is all there.
  Routine Say(std::string name = "", bool hasAnswers = false, bool waitsForTouch = false);
  /// Done when the player has touched the screen after that.
  Routine SayAndWait(std::string name = "");
  /// Done at the click, which does what it always does. The element may still be on its way.
  Routine WaitUntilPlayerClicksButton(Ref<Object> element, std::string name = "");

  std::string text;  // a text's key
  GuideMood mood = GuideMood::Point;
  bool guideAtRight = false;
  float textHeight = 0, mostWidth = 880;

 private:
  void OnEnter(Animator& animator) final;
  void OnExit(Animator& animator) final;
  Routine Idle() { co_return; }
  void Set(const char* name);

  std::string targetSceneName;  // empty: any; else "menu" or "classroom"
  Ref<Animator> m_animator;     // while this state is the present one
  COMPONENT(TutorialStateBase, StateHook, FIELDS(text, mood, guideAtRight, textHeight, mostWidth) NAMED(targetSceneName, "scene"))
};
