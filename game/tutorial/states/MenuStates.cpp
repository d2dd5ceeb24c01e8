#include "game/tutorial/states/MenuStates.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/GameEvents.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/BackendResults.h"
#include "game/data/GameDataManager.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/home/slots/UIChestSlot.h"
#include "game/ui/home/slots/UIEggSlot.h"
#include "game/ui/trainer/CharacterCreationScreen/TrainerNaming.h"

namespace {
/// Closed until the tutorial is over: buttons of the menu's bar, and what lies on them.
constexpr std::array<std::pair<const char*, const char*>, 3> lockedWays = {
    {{"ShopNavButton", "ShopLockImage"}, {"SocialScreenNavButton", "SocialLockImage"}, {"FameNavButton", "FameLockImage"}}};
}  // namespace

Task<Ref<IScreen>> MenuState::GoTo(std::string path) { return m_screenManager->GoToScreen(std::move(path)); }

Task<Ref<IScreen>> MenuState::HomeScreen() {
  Task<> first = m_screenManager->FirstScreen();
  co_await first;
  Ref<IScreen> root = m_screenManager->RootScreen();
  if (root->CurrentChild() && root->CurrentChild()->Name() == "HomeScreen") co_return root->CurrentChild();
  Task<Ref<IScreen>> going = GoTo("/HomeScreen");
  Ref<IScreen> home = co_await going;
  co_return home;
}

void MenuState::SetWaysOpen(bool areOpen) {
  Ref<IScreen> root = m_screenManager->RootScreen();
  for (auto& [way, lock] : lockedWays) {
    root->GetGameObjectReference(way)->Get<Button>()->SetEnabled(areOpen);
    root->GetGameObjectReference(lock)->SetActive(!areOpen);
  }
  root->GetGameObjectReference("Gems")->Get<Button>()->SetEnabled(areOpen);
  root->CurrentChild()->GetGameObjectReference("Player")->Get<Button>()->SetEnabled(areOpen);
}

Task<bool> MenuState::EndOfWindow(Task<> ended) {
  constexpr double patience = 3;  // seconds
  double lastSeen = Time().real;
  Wait over = Until([&] {
    if (m_popupManager->CurrentPopup()) lastSeen = Time().real;
    return ended.Done() || Time().real > lastSeen + patience;
  });
  co_await over;
  co_return ended.Done();
}

Routine MenuState::GuideTo(Ref<Object> element, std::function<bool()> isReady, Task<> ended) {
  // Who taps it too early has its popup: it can be opened there, and nothing may cover that.
  auto isDue = [&] { return ended.Done() || (isReady() && !m_popupManager->CurrentPopup()); };
  while (!ended.Done()) {
    Wait due = Until(isDue);
    co_await due;
    if (ended.Done()) co_return;
    Task<Ref<IScreen>> home = HomeScreen();  // the player may be looking around
    co_await home;
    if (!text.empty()) {
      Routine clicked = WaitUntilPlayerClicksButton(element);
      co_await clicked;
    }
    Task<bool> window = EndOfWindow(ended);
    bool isOver = co_await window;
    if (isOver) co_return;
    Spotlight hint(utils(), element, Spotlight::Gesture::Tap, Spotlight::Around::Free);
    Wait found = Until([&] { return !isDue() || ended.Done(); });
    co_await found;
  }
}

std::string MenuState::StarterName() const {
  std::shared_ptr<MonsterData> starter = m_userData->GetStarter();
  const MonsterDef* race = starter ? Tables().MonsterDefs[starter->monsterRaceID] : nullptr;
  return race ? race->name : "";
}

Routine GuideLine::Play() {
  if (!screen.empty()) {
    Task<Ref<IScreen>> going = GoTo("/" + screen);
    co_await going;
  }
  Routine said = SayAndWait(namesStarter ? StarterName() : m_userData->DisplayName());
  co_await said;
  ContinueToNextStep();
}

Routine PointAt::Play() {
  Ref<IScreen> shown = m_screenManager->RootScreen();
  if (!screen.empty()) {
    Task<Ref<IScreen>> going = GoTo("/" + screen);
    shown = co_await going;
  }
  Routine clicked = WaitUntilPlayerClicksButton(shown->GetGameObjectReference(element), StarterName());
  co_await clicked;
  ContinueToNextStep();
}

Routine SwitchByScene::Play() {
  object->Get<TutorialManager>()->SceneName() == "menu" ? ContinueToMenu() : ContinueToBattle();
  co_return;
}

Routine Tutorial_WaitingForEgg::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenEgg");
  Ref<UIEggSlot> slot = screen->GetComponentReference<UIEggSlot>("EggSlot");
  auto isReady = [slot] { return slot->EggData() && slot->EggData()->GetCurrentState() == ContainerState::Unlocked; };
  Routine opened = GuideTo(slot->object, isReady, Next(GameEvents().OnEggWindowEndedEvent));
  co_await opened;
  utils().HideTutorialHint();
  ContinueToNextStep();
}

Routine FinishTutorial::Play() {
  m_userData->tutorialStep = TutorialStep::DONE;
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(false);
  StartServices();
  m_userData->OnUpdatePlayerData();  // daily and advertised chests begin, and the team goes to its next place
  Routine feast = Celebrate(screen);
  co_await feast;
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
  AudioManager::Instance().PlayOneShot("LevelCompleted");
  Wait moment = Seconds(0.6);
  co_await moment;
  for (auto& [way, lock] : lockedWays) {
    m_screenManager->RootScreen()->GetGameObjectReference(lock)->Get<ClipPlayer>()->Play("Fall");
    Wait next = Seconds(0.25);
    co_await next;
  }
  Wait fallen = Seconds(0.6);
  co_await fallen;
  SetWaysOpen(true);
  Ref<Object> battle = home->GetGameObjectReference("BattleButton");
  battle->Get<Button>()->SetInteractable(true);
  Spotlight invitation(utils(), battle, Spotlight::Gesture::Tap, Spotlight::Around::Free);
  Wait seen = Seconds(8);
  co_await seen;
}

Routine EndOfStep::Play() {
  object->Get<TutorialManager>()->AdvanceToNextTutorial();
  co_return;
}

Routine StarterSelection::Play() {
  m_model->isChosen = false;
  Task<Ref<IScreen>> going = GoTo("/StarterSelectionScreen");
  Ref<IScreen> screen = co_await going;
  auto chosen = Next(dynamic_cast<UIStarterSelectionScreen&>(*screen).chosen);
  co_await chosen;
  m_model->isChosen = true;
  ContinueToNextStep();
}

Routine StarterConfirmation::Play() {
  std::string race = m_model->races.at(size_t(m_model->SelectedStarter));
  text = "Tutorial1_ConfirmStarter_" + race;
  guide().AcceptButtonClickedEvent.Disconnect(this);
  guide().CancelButtonClickedEvent.Disconnect(this);
  guide().AcceptButtonClickedEvent.Connect(this, [this] { AcceptProposal(); });
  guide().CancelButtonClickedEvent.Connect(this, [this] { CancelProposal(); });
  Task<Ref<IScreen>> going = GoTo("/TutorialWelcomeScreen");
  co_await going;
  Routine asked = Say("", true);
  co_await asked;
  Wait wait = Until([] { return false; });
  co_await wait;
}

Routine GoodChoice::Play() {
  Task<Ref<IScreen>> going = GoTo("/TutorialWelcomeScreen");
  Routine asking = RequestStarter();
  Ref<IScreen> screen = co_await going;
  Ref<Object> waiting = screen->GetGameObjectReference("LoadingEffect");
  waiting->SetActive(!asking.Done());
  co_await asking;
  waiting->SetActive(false);
  Routine said = SayAndWait(StarterName());
  co_await said;
  object->Get<TutorialManager>()->AdvanceToNextTutorial();
}

/// Asked again for as long as the line is bad; the backend gives the same one.
Routine GoodChoice::RequestStarter() {
  constexpr int mostAttempts = 5;
  std::string race = m_model->races.at(size_t(m_model->SelectedStarter));
  for (int attempt = 0; attempt < mostAttempts; attempt++) {
    Json argument = Json::Object({{"StarterMonsterIndex", m_model->SelectedStarter}});
    Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("RequestStarter", argument);
    OnlineAnswer<Json> answer = co_await asked;
    GrantStarterResult granted;
    if (answer && ReadJson(answer.result, granted).Empty() && granted.success) {
      auto monster = std::make_shared<MonsterData>();
      monster->monsterRaceID = race;
      monster->nickName = Tables().MonsterDefs[race]->name;
      m_userData->MonsterPool.push_back(monster);
      co_return;
    }
    LogError("[Tutorial1_Step3] - Starter request failed: {}", answer ? granted.message : answer.message);
    co_await RealSeconds(2);
  }
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_LOGIC_ERROR);
}

Routine TrainerAndNameSelection::Play() {
  Task<Ref<IScreen>> going = GoTo("/CharacterCreationScreen");
  Ref<IScreen> screen = co_await going;
  auto saved = Next(dynamic_cast<Screen&>(*screen).object->Get<TrainerNaming>()->saved);
  co_await saved;
  ContinueToNextStep();
}

Routine LetsBattle::Play() {
  Task<Ref<IScreen>> opening = m_lobby->OpenTutorialMatchmakingScreen();
  Ref<IScreen> screen = co_await opening;
  Routine said = Say(StarterName());
  co_await said;
  Ref<Object> battle = screen->GetGameObjectReference("BattleButton");
  battle->SetActive(true);
  auto clicked = Next(battle->Get<Button>()->click);
  co_await clicked;
  battle->SetActive(false);
  screen->GetGameObjectReference("LoadingEffect")->SetActive(true);
  ContinueToNextStep();
}

Routine Tutorial_Start_Menu::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  screen->GetGameObjectReference("BattleButton")->Get<Button>()->SetInteractable(allowBattleButton);
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(true);
  SetWaysOpen(false);
  ContinueToNextStep();
}

std::shared_ptr<ChestData> Tutorial_WaitingForChest::Chest() const {
  auto found = std::ranges::find(m_userData->Chests, chest, &ChestData::Name);
  return found == m_userData->Chests.end() ? nullptr : *found;
}

Routine Tutorial_WaitingForChest::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  if (text.empty()) utils().ShowTutorialHint("PleaseOpenChest");
  if (!Chest()) LogError("Tutorial - Couldn't find the tutorial chest");
  Unlock().Forget();
  Ref<Object> slot = screen->GetComponentReference<UIChestSlot>("BoxSlot_1")->object;
  std::shared_ptr<ChestData> its = Chest();
  auto isReady = [its] { return its && its->GetCurrentState() == ContainerState::Unlocked; };
  Routine opened = GuideTo(slot, isReady, Next(GameEvents().OnRewardsWindowEndedEvent));
  co_await opened;
  utils().HideTutorialHint();
  ContinueToNextStep();
}

/// Asked again for as long as the line is bad.
Routine Tutorial_WaitingForChest::Unlock() {
  while (Chest() && Chest()->GetCurrentState() == ContainerState::Locked) {
    Task<OpenChestReply> unlocking = m_openChestService->StartUnlockingChestAsync(Chest());
    co_await unlocking;
    Wait pause = RealSeconds(3);
    co_await pause;
  }
}
