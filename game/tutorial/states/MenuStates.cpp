#include "game/tutorial/states/MenuStates.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/base/GameEvents.h"
#include "game/data/BackendResults.h"
#include "game/data/GameDataManager.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/tutorial/TutorialManager.h"
#include "game/ui/home/slots/UIChestSlot.h"
#include "game/ui/home/slots/UIEggSlot.h"
#include "game/ui/trainer/TrainerNaming.h"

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
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> shown = co_await home;
  if (screen != "HomeScreen") shown = m_screenManager->RootScreen()->CurrentChild();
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
  utils().ShowTutorialHint("PleaseOpenEgg");
  UIEggSlot& slot = *screen->GetComponentReference<UIEggSlot>("EggSlot");
  auto ended = Next(GameEvents().OnEggWindowEndedEvent);
  Ref<UIEggSlot> place = &slot;
  auto isOpen = [place] { return place && place->EggData() && place->EggData()->GetCurrentState() == ContainerState::Unlocked; };
  // Who taps it too early has its popup: it can be hatched there, and nothing may cover that.
  Wait wait = Until([&] { return ended.Done() || (isOpen() && !m_popupManager->CurrentPopup()); });
  co_await wait;
  if (!ended.Done()) {
    Routine clicked = WaitUntilPlayerClicksButton(slot.object);
    co_await clicked;
  }
  utils().HideTutorialHint();
  guide().Hide();
  co_await ended;
  ContinueToNextStep();
}

Routine FinishTutorial::Play() {
  m_userData->tutorialStep = TutorialStep::DONE;
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(false);
  m_screenManager->RootScreen()->GetGameObjectReference("SocialScreenNavButton")->SetActive(true);
  screen->GetGameObjectReference("BattleButton")->Get<Button>()->SetInteractable(true);
  m_userData->OnUpdatePlayerData();  // daily and advertised chests begin
  object->Get<TutorialManager>()->Initialize();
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
  Object* battle = screen->GetGameObjectReference("BattleButton");
  battle->Get<Button>()->SetInteractable(allowBattleButton);
  screen->GetGameObjectReference("TutorialProgressPanel")->SetActive(true);
  m_screenManager->RootScreen()->GetGameObjectReference("SocialScreenNavButton")->SetActive(false);
  ContinueToNextStep();
}

Routine Tutorial_WaitingForChest::Play() {
  Task<Ref<IScreen>> home = HomeScreen();
  Ref<IScreen> screen = co_await home;
  utils().ShowTutorialHint("PleaseOpenChest");
  UIChestSlot& slot = *screen->GetComponentReference<UIChestSlot>("BoxSlot_1");
  auto found = std::ranges::find(m_userData->Chests, chest, &ChestData::Name);
  std::shared_ptr<ChestData> its = found == m_userData->Chests.end() ? nullptr : *found;
  if (!its) {
    LogError("Tutorial - Couldn't find the tutorial chest");
  } else if (its->GetCurrentState() == ContainerState::Locked) {
    Task<OpenChestReply> unlocking = m_openChestService->StartUnlockingChestAsync(its);
    co_await unlocking;
  }
  auto ended = Next(GameEvents().OnRewardsWindowEndedEvent);
  if (!text.empty()) {
    auto isOpen = [its] { return !its || its->GetCurrentState() == ContainerState::Unlocked; };
    // As with eggs.
    Wait wait = Until([&] { return ended.Done() || (isOpen() && !m_popupManager->CurrentPopup()); });
    co_await wait;
  }
  if (!text.empty() && !ended.Done()) {
    Routine pointing = PointAt(slot.object);
    co_await pointing;
  }
  utils().HideTutorialHint();
  co_await ended;
  ContinueToNextStep();
}

Routine Tutorial_WaitingForChest::PointAt(Ref<Object> slot) {
  Routine clicked = WaitUntilPlayerClicksButton(slot);
  co_await clicked;
  guide().Hide();
}
