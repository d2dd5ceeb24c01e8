#pragma once
#include "engine/animation/StateHook.h"
#include "game/tutorial/TutorialUtils.h"

/// The base of the states in a step's machine. What a state does is a Routine. It ends with the state, and removes what it has
/// put on the screen, so a state can be left at any moment. Its injected members are set each time it begins.
class TutorialStateBase : public StateHook {
 protected:
  virtual Routine Play() { return Idle(); }

  // Each of these sets a parameter of the machine, which leads to another state. Only the present state can do so.
  void ContinueToNextStep() { Set("Done"); }
  void AcceptProposal() { Set("Accept"); }
  void CancelProposal() { Set("Cancel"); }
  void ContinueToBattle() { Set("Battle"); }
  void ContinueToMenu() { Set("Menu"); }

  TutorialUtils& utils() const { return *object->Get<TutorialUtils>(); }
  CharacterManager& guide() const { return utils().guide(); }
  /// Lets the guide say this state's text. `name` fills the placeholder in it. Ends when the whole text is there.
  Routine Say(std::string name = "", bool hasAnswers = false, bool waitsForTouch = false);
  /// The same, but it ends when the player touches the screen after that.
  Routine SayAndWait(std::string name = "");
  /// Ends when the player clicks the element, which then does what it always does. The element may still be appearing.
  Routine WaitUntilPlayerClicksButton(Ref<Object> element, std::string name = "");

  std::string text;  // the key of a text
  GuideMood mood = GuideMood::Point;
  bool guideAtRight = false;
  float textHeight = 0, mostWidth = 880;

 private:
  void OnEnter(Animator& animator) final;
  void OnExit(Animator& animator) final;
  Routine Idle() { co_return; }
  void Set(const char* name);

  std::string targetSceneName;  // "menu" or "classroom"; empty if it doesn't matter
  Ref<Animator> m_animator;     // null unless this is the present state
  COMPONENT(TutorialStateBase, StateHook, FIELDS(text, mood, guideAtRight, textHeight, mostWidth) NAMED(targetSceneName, "scene"))
};
