#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardedAdService.h"
#include "game/data/UserData.h"
#include "game/tutorial/TutorialStateBase.h"

/// A state in the menu, which moves about in its screens.
class MenuState : public TutorialStateBase {
 protected:
  Task<Ref<IScreen>> GoTo(std::string path);
  /// Also when it is there already.
  Task<Ref<IScreen>> HomeScreen();
  bool IsAtHome() const;
  std::string StarterName() const;
  /// The present screen, as soon as it is that one; none when the player has gone elsewhere.
  Task<Ref<IScreen>> Arrival(std::string screen);
  /// Whatever isn't taught has a lock, and can't be pressed.
  void SetWaysOpen(Ref<IScreen> home, bool areOpen);
  /// To something on the home screen that is to be opened, as soon as it can be. With a text at once, in the dark; by a hand when
  /// the player hasn't found it, or is elsewhere. Done when `ended` is.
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
 protected:
  Routine Play() override;

 private:
  std::string screen;
  bool namesStarter = false;  // in the text's hole; else the player
  bool isDark = false;        // nothing else can be touched meanwhile
  COMPONENT(GuideLine, MenuState, FIELDS(screen, namesStarter, isDark))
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

/// Closes what isn't taught yet.
class Tutorial_Start_Menu : public MenuState {
  Routine Play() override;
  bool allowBattleButton = false;
  COMPONENT(Tutorial_Start_Menu, MenuState, FIELDS(allowBattleButton))
};

/// The whole menu is open from now on: the locks fall, and the next battle waits.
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
