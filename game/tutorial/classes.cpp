#include "game/tutorial/classes.h"

#include "engine/objects/Classes.h"
#include "game/tutorial/LessonCorner.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/tutorial/TutorialInstaller.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialWelcomeScreen/UITutorialWelcomeScreen.h"
#include "game/tutorial/states/BattleStates.h"
#include "game/tutorial/states/FirstMinutes.h"
#include "game/tutorial/states/MonsterLessons.h"
#include "game/tutorial/states/Treasures.h"
#include "game/ui/framework/registry/RegisterScreen.h"

void RegisterTutorial() {
  RegisterClasses<TutorialManager, TutorialUtils, CharacterManager, LetterReveal, LessonCorner, TutorialInstaller>();
  RegisterClasses<GuideLine, Welcome, EndOfStep, StarterSelection, StarterConfirmation, GoodChoice, TrainerAndNameSelection,
                  LetsBattle, Tutorial_Start_Menu, Tutorial_WaitingForChest, Tutorial_WaitingForEgg, FinishTutorial, PointAt,
                  SwitchByScene, GoToTeamTab, DragAndDropMonster, UseSkillAtAttack, UseSkillLesson, PostBattle, GoToWardrobe,
                  EquipHat, SelectMonster, LevelUpMonster, RecolorMonster>();
  RegisterTopScreen<UITutorialWelcomeScreen>("TutorialWelcomeScreen");
  RegisterTopScreen<UIStarterSelectionScreen>("StarterSelectionScreen");
}
