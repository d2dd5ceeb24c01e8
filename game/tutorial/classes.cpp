#include "game/tutorial/classes.h"

#include "engine/objects/Classes.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/tutorial/TutorialInstaller.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialWelcomeScreen/UITutorialWelcomeScreen.h"
#include "game/tutorial/states/BattleStates.h"
#include "game/tutorial/states/MenuStates.h"
#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/menu/MenuSamples.h"

namespace {
/// Nobody is with the player yet.
void SampleBeginner(SampleData& data) {
  SampleHome(data);
  data.Add<UIStarterSelectionModel>();
  if (!data.isAlone) return;
  UserData& player = data.Get<UserData>();
  player.SetDisplayName("");
  player.MonsterPool.clear();
}
}  // namespace

void RegisterTutorial() {
  RegisterClasses<TutorialManager, TutorialUtils, CharacterManager, LetterReveal, TutorialInstaller>();
  RegisterClasses<GuideLine, EndOfStep, StarterSelection, StarterConfirmation, GoodChoice, TrainerAndNameSelection, LetsBattle,
                  Tutorial_Start_Menu, Tutorial_WaitingForChest, Tutorial_WaitingForEgg, FinishTutorial, PointAt, SwitchByScene,
                  GoToTeamTab, DragAndDropMonster, UseSkillAtAttack, UseSkillLesson, PostBattle>();
  RegisterScreen<UITutorialWelcomeScreen>("TutorialWelcomeScreen", SampleBeginner);
  RegisterScreen<UIStarterSelectionScreen>("StarterSelectionScreen", SampleBeginner);
}
