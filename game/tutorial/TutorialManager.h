#pragma once
#include "engine/animation/Animator.h"
#include "game/data/UserData.h"

/// Leads a new player through the tutorial. For each step it runs the machine with the address "tutorial/" and the step's name.
/// The menu and the classroom have a manager each, so a step that needs both scenes begins again in each.
class TutorialManager : public Component {
 public:
  /// Begins the present step. If the tutorial is over, it switches itself off.
  void Initialize();
  void AdvanceToNextTutorial();
  /// Records how long the present step has taken, for the statistics.
  void TellOfStep() const;
  /// The one of the present scene.
  Injector& injector() const;
  std::string_view SceneName() const { return sceneName; }
  /// Called when a state belongs to the other scene: begins the search for the lesson's battle.
  void ChangeScene(std::string_view scene);

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Routine BeginInBattle();
  Task<> GoToBattle();

  std::string sceneName;
  bool m_isLeaving = false;      // whether the player is going back to an unfinished battle, where the step goes on
  bool m_hasTriedAgain = false;  // whether a search for a lesson's battle has already been repeated
  Ref<UserData> m_userData;
  COMPONENT(TutorialManager, Component, FIELDS(sceneName) INJECTED(m_userData))
};
