#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/UserData.h"
#include "game/tutorial/TutorialStateBase.h"

/// A state that uses the menu's screens.
class MenuState : public TutorialStateBase {
 protected:
  Task<Ref<IScreen>> GoTo(std::string path);
  /// Goes to the home screen, unless it is open already.
  Task<Ref<IScreen>> HomeScreen();
  bool IsAtHome() const;
  std::string StarterName() const;
  /// Returns this screen as soon as it is open. Null if the player has gone elsewhere.
  Task<Ref<IScreen>> Arrival(std::string screen);
  /// Unlocks everything in the menu, or locks what hasn't been taught yet.
  void SetWaysOpen(Ref<IScreen> home, bool areOpen);
  /// Leads the player to something on the home screen, as soon as it can be opened. If the state has a text, the guide says it,
  /// and everything else is dark. Otherwise, or if the player has gone elsewhere, a hand shows the way. Ends when `ended` does.
  Routine GuideTo(Ref<Object> element, std::function<bool()> isReady, Task<> ended);
  /// Waits for `ended` as long as a popup is open. False if none was open for some seconds.
  Task<bool> EndOfWindow(Task<> ended);
  Ref<IScreenManager> m_screenManager;
  Ref<IPopupManager> m_popupManager;
  Ref<UserData> m_userData;
  COMPONENT(MenuState, TutorialStateBase, INJECTED(m_screenManager, m_popupManager, m_userData))
};

/// The guide says one thing, and a touch goes on. If the state names a screen, that is opened before.
class GuideLine : public MenuState {
 protected:
  Routine Play() override;

 private:
  std::string screen;
  bool namesStarter = false;  // whether the text names the starter, and not the player
  bool isDark = false;        // whether nothing else can be touched meanwhile
  COMPONENT(GuideLine, MenuState, FIELDS(screen, namesStarter, isDark))
};

/// The guide speaks of an element until the player clicks it. `element` is its name among the screen's references. Without a
/// screen it is in the menu's bar.
class PointAt : public MenuState {
  Routine Play() override;
  std::string screen = "HomeScreen";
  std::string element;
  COMPONENT(PointAt, MenuState, FIELDS(screen, element))
};

/// Goes on with "Battle" in the classroom, and with "Menu" in the menu.
class SwitchByScene : public TutorialStateBase {
  Routine Play() override;
  COMPONENT(SwitchByScene, TutorialStateBase)
};

/// Ends the step, and begins the next one.
class EndOfStep : public TutorialStateBase {
  Routine Play() override;
  COMPONENT(EndOfStep, TutorialStateBase)
};

/// Locks what hasn't been taught yet.
class Tutorial_Start_Menu : public MenuState {
  Routine Play() override;
  bool allowBattleButton = false;
  COMPONENT(Tutorial_Start_Menu, MenuState, FIELDS(allowBattleButton))
};

/// Unlocks the whole menu, and invites the player to the next battle.
class FinishTutorial : public MenuState {
  Routine Play() override;
  void StartServices();
  Routine Celebrate(Ref<IScreen> home);
  Ref<IMonsterMallService> m_monsterMallService;
  Ref<IFriendsService> m_friendsService;
  Ref<IRewardedAdService> m_rewardedAdService;
  Ref<AudioManager> m_audio;
  COMPONENT(FinishTutorial, MenuState, INJECTED(m_monsterMallService, m_friendsService, m_rewardedAdService, m_audio))
};
