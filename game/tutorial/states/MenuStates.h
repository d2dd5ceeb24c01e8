#pragma once
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IOpenChestService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/UserData.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"
#include "game/tutorial/TutorialStateBase.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// A state in the menu, which moves about in its screens.
class MenuState : public TutorialStateBase {
 protected:
  Task<Ref<IScreen>> GoTo(std::string path);
  /// Also when it is there already.
  Task<Ref<IScreen>> HomeScreen();
  std::string StarterName() const;
  /// Whatever isn't taught has a lock, and can't be pressed.
  void SetWaysOpen(bool areOpen);
  /// To something on the home screen that is to be opened, as soon as it can be. With a text at once, in the dark; by a hand when
  /// the player hasn't found it. Done when `ended` is.
  Routine GuideTo(Ref<Object> element, std::function<bool()> isReady, Task<> ended);
  /// False when no popup has come for some seconds, or when those that came have gone without it.
  Task<bool> EndOfWindow(Task<> ended);
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  Ref<UserData> m_userData;
  COMPONENT(MenuState, TutorialStateBase, INJECTED(m_screenManager, m_popupManager, m_userData))
};

/// The guide says one thing, on a screen of its own if it names one; a touch goes on.
class GuideLine : public MenuState {
  Routine Play() override;
  std::string screen;
  bool namesStarter = false;  // in the text's hole; else the player
  COMPONENT(GuideLine, MenuState, FIELDS(screen, namesStarter))
};

/// The guide speaks of an element, by its name among a screen's references, until the player has clicked it. Without a screen it
/// is one of the menu's bar.
class PointAt : public MenuState {
  Routine Play() override;
  std::string screen = "HomeScreen";
  std::string element;
  COMPONENT(PointAt, MenuState, FIELDS(screen, element))
};

/// Leads on by "Battle" in the classroom, and by "Menu" in the menu.
class SwitchByScene : public TutorialStateBase {
  Routine Play() override;
  COMPONENT(SwitchByScene, TutorialStateBase)
};

/// The step is done.
class EndOfStep : public TutorialStateBase {
  Routine Play() override;
  COMPONENT(EndOfStep, TutorialStateBase)
};

class StarterSelection : public MenuState {
  Routine Play() override;
  Ref<UIStarterSelectionModel> m_model;
  COMPONENT(StarterSelection, MenuState, INJECTED(m_model))
};

/// Asks whether it is this one.
class StarterConfirmation : public MenuState {
  Routine Play() override;
  Ref<UIStarterSelectionModel> m_model;
  COMPONENT(StarterConfirmation, MenuState, INJECTED(m_model))
};

/// The backend hands over the chosen monster.
class GoodChoice : public MenuState {
  Routine Play() override;
  Routine RequestStarter();
  Ref<UIStarterSelectionModel> m_model;
  Ref<IOnlineService> m_onlineService;
  COMPONENT(GoodChoice, MenuState, INJECTED(m_model, m_onlineService))
};

class TrainerAndNameSelection : public MenuState {
  Routine Play() override;
  COMPONENT(TrainerAndNameSelection, MenuState)
};

/// Both trainers face each other, and the player begins.
class LetsBattle : public MenuState {
  Routine Play() override;
  Ref<MatchmakingScreenController> m_lobby;
  COMPONENT(LetsBattle, MenuState, INJECTED(m_lobby))
};

/// Closes what isn't taught yet.
class Tutorial_Start_Menu : public MenuState {
  Routine Play() override;
  bool allowBattleButton = false;
  COMPONENT(Tutorial_Start_Menu, MenuState, FIELDS(allowBattleButton))
};

/// Until the egg of this step has hatched.
class Tutorial_WaitingForEgg : public MenuState {
  Routine Play() override;
  COMPONENT(Tutorial_WaitingForEgg, MenuState)
};

/// The whole menu is open from now on: the locks fall, and the next battle waits.
class FinishTutorial : public MenuState {
  Routine Play() override;
  void StartServices();
  Routine Celebrate(Ref<IScreen> home);
  Ref<IMonsterMallService> m_monsterMallService;
  Ref<IFriendsService> m_friendsService;
  Ref<IRewardedAdService> m_rewardedAdService;
  COMPONENT(FinishTutorial, MenuState, INJECTED(m_monsterMallService, m_friendsService, m_rewardedAdService))
};

/// Until the chest of this step has been opened. Once its lock is open the guide shows where it is: with a text at once, else
/// when the player hasn't found it.
class Tutorial_WaitingForChest : public MenuState {
  Routine Play() override;
  Routine Unlock();
  std::shared_ptr<ChestData> Chest() const;
  Ref<IOpenChestService> m_openChestService;
  std::string chest;  // its name
  COMPONENT(Tutorial_WaitingForChest, MenuState, INJECTED(m_openChestService) FIELDS(chest))
};
