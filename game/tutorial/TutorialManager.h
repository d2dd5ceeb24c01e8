#pragma once
#include "engine/animation/Animator.h"
#include "game/data/UserData.h"

/// Leads a new player through the tutorial: runs the machine of the present step, "tutorial/" and the step's name. There is one
/// in the menu and one in the classroom, so a step that spans both begins anew in each.
class TutorialManager : public Component {
 public:
  /// Begins the present step, or ends it all.
  void Initialize();
  void AdvanceToNextTutorial();
  /// Whoever counts players hears how long the present step took.
  void TellOfStep() const;
  /// Of the present scene.
  Injector& injector() const;
  std::string_view SceneName() const { return sceneName; }
  /// A state belongs to the other scene: a lesson begins.
  void ChangeScene(std::string_view scene);

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  Routine BeginInBattle();
  Task<> GoToBattle();

  std::string sceneName;
  bool m_isLeaving = false;  // into an unfinished battle, where the step goes on
  Ref<UserData> m_userData;
  COMPONENT(TutorialManager, Component, FIELDS(sceneName) INJECTED(m_userData))
};
