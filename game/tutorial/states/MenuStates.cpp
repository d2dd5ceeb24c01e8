#include "game/tutorial/states/MenuStates.h"

#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/GameDataManager.h"
#include "game/tutorial/TutorialManager.h"

namespace {
/// The buttons of the menu's bar that are locked until the tutorial is over, and the pictures of their locks.
constexpr std::array<std::pair<const char*, const char*>, 3> lockedWays = {
    {{"ShopNavButton", "ShopLockImage"}, {"SocialScreenNavButton", "SocialLockImage"}, {"FameNavButton", "FameLockImage"}}};
}  // namespace

Task<Ref<IScreen>> MenuState::GoTo(std::string path) { return m_screenManager->GoToScreen(std::move(path)); }

bool MenuState::IsAtHome() const {
  Ref<IScreen> shown = m_screenManager->RootScreen()->CurrentChild();
  return shown && shown->Name() == "HomeScreen";
}

Task<Ref<IScreen>> MenuState::HomeScreen() {
  co_await m_screenManager->FirstScreen();
  if (IsAtHome()) co_return m_screenManager->RootScreen()->CurrentChild();
  Ref<IScreen> home = co_await GoTo("/HomeScreen");
  co_return home;
}

void MenuState::SetWaysOpen(Ref<IScreen> home, bool areOpen) {
  Ref<IScreen> root = m_screenManager->RootScreen();
  for (auto& [way, lock] : lockedWays) {
    root->GetGameObjectReference(way)->Get<Button>()->SetEnabled(areOpen);
    root->GetGameObjectReference(lock)->SetActive(!areOpen);
  }
  for (const char* counter : {"Gold", "Gems", "Stones"})
    root->GetGameObjectReference(counter)->Get<Button>()->SetEnabled(areOpen);
  home->GetGameObjectReference("Player")->Get<Button>()->SetEnabled(areOpen);
  bool isDressed = areOpen || m_userData->tutorialStep > TutorialStep::OPEN_CHEST_4;
  home->GetGameObjectReference("WardrobeButton")->Get<Button>()->SetInteractable(isDressed);
}

Task<Ref<IScreen>> MenuState::Arrival(std::string screen) {
  constexpr double patience = 5;  // seconds
  double last = Time().real + patience;
  Ref<IScreenManager> screens = m_screenManager;
  auto isThere = [&] { return screens->CurrentScreen() && screens->CurrentScreen()->Name() == screen; };
  co_await Until([&] { return isThere() || Time().real > last; });
  if (!isThere()) co_return Ref<IScreen>();
  co_return screens->CurrentScreen();
}

Task<bool> MenuState::EndOfWindow(Task<> ended) {
  constexpr double patience = 3;  // seconds
  double lastSeen = Time().real;
  co_await Until([&] {
    if (m_popupManager->CurrentPopup()) lastSeen = Time().real;
    return ended.Done() || Time().real > lastSeen + patience;
  });
  co_return ended.Done();
}

Routine MenuState::GuideTo(Ref<Object> element, std::function<bool()> isReady, Task<> ended) {
  // Somebody may have tapped it too early. Then its popup is open, in which it can be opened, and nothing may cover that.
  auto isDue = [&] { return ended.Done() || (isReady() && !m_popupManager->CurrentPopup()); };
  while (!ended.Done()) {
    co_await Until(isDue);
    if (ended.Done()) co_return;
    if (!text.empty()) {
      co_await HomeScreen();  // the player may be on another screen
      Routine clicked = WaitUntilPlayerClicksButton(element);
      co_await Until([&] { return clicked.Done() || ended.Done(); });  // the player may open it in another way
      clicked.Stop();
    }
    bool isOver = co_await EndOfWindow(ended);
    if (isOver) co_return;
    bool wasHome = IsAtHome();
    Ref<Object> way = wasHome ? element : m_screenManager->RootScreen()->GetGameObjectReference("BattleScreenNavButton");
    Spotlight hint(utils(), way, Spotlight::Gesture::Tap, Spotlight::Around::Free);
    co_await Until([&] { return !isDue() || ended.Done() || IsAtHome() != wasHome; });
  }
}

std::string MenuState::StarterName() const {
  std::shared_ptr<MonsterData> starter = m_userData->GetStarter();
  const MonsterDef* race = starter ? Tables().MonsterDefs[starter->monsterRaceID] : nullptr;
  return race ? race->name : "";
}

Routine GuideLine::Play() {
  std::optional<Spotlight> dark;
  if (isDark) dark.emplace(utils(), nullptr);
  if (!screen.empty()) co_await GoTo("/" + screen);
  co_await SayAndWait(namesStarter ? StarterName() : m_userData->DisplayName());
  ContinueToNextStep();
}

Routine PointAt::Play() {
  Ref<IScreen> shown = m_screenManager->RootScreen();
  if (!screen.empty()) shown = co_await GoTo("/" + screen);
  co_await WaitUntilPlayerClicksButton(shown->GetGameObjectReference(element), StarterName());
  ContinueToNextStep();
}

Routine SwitchByScene::Play() {
  object->Get<TutorialManager>()->SceneName() == "menu" ? ContinueToMenu() : ContinueToBattle();
  co_return;
}

Routine FinishTutorial::Play() {
  m_userData->tutorialStep = TutorialStep::DONE;
  Ref<IScreen> screen = co_await HomeScreen();
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(false);
  StartServices();
  m_userData->OnUpdatePlayerData();  // this starts daily and advertised chests, and gives the team its next place
  co_await Celebrate(screen);
  object->Get<TutorialManager>()->Initialize();
}

void FinishTutorial::StartServices() {
  m_monsterMallService->Initialize().Forget();
  m_friendsService->RefreshPlayerData().Forget();
  m_rewardedAdService->Initialize().Forget();
  AnalyticsEvents().TutorialCompleted();
}

Routine FinishTutorial::Celebrate(Ref<IScreen> home) {
  utils().ShowFeast();
  m_audio->PlayOneShot("LevelCompleted");
  co_await Seconds(0.6);
  for (auto& [way, lock] : lockedWays) {
    m_screenManager->RootScreen()->GetGameObjectReference(lock)->Get<ClipPlayer>()->Play("Fall");
    co_await Seconds(0.25);
  }
  co_await Seconds(0.6);  // until the last lock has fallen
  SetWaysOpen(home, true);
  Ref<Object> battle = home->GetGameObjectReference("BattleButton");
  battle->Get<Button>()->SetInteractable(true);
  Spotlight invitation(utils(), battle, Spotlight::Gesture::Tap, Spotlight::Around::Free);
  auto accepted = Next(battle->Get<Button>()->click);
  co_await Until([&, last = Time().game + 8] { return accepted.Done() || Time().game > last; });
}

Routine EndOfStep::Play() {
  object->Get<TutorialManager>()->AdvanceToNextTutorial();
  co_return;
}

Routine Tutorial_Start_Menu::Play() {
  Ref<IScreen> screen = co_await HomeScreen();
  screen->GetGameObjectReference("BattleButton")->Get<Button>()->SetInteractable(allowBattleButton);
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(true);
  SetWaysOpen(screen, false);
  ContinueToNextStep();
}
