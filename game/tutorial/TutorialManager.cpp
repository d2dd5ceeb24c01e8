#include "game/tutorial/TutorialManager.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/objects/World.h"
#include "game/base/Contexts.h"
#include "game/base/GameEvents.h"
#include "game/base/GameReset.h"
#include "game/battle-view/BattleView.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/data/MainMenuManager.h"
#include "game/tutorial/TutorialUtils.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

namespace {
constexpr int battleMode = 1;
constexpr double longestSearch = 60;  // seconds from its begin to the arena

double s_lastStep = 0;  // the game time at which the last step has ended
const ForgetOnReset forgetLastStep([] { s_lastStep = 0; });
}  // namespace

void TutorialManager::OnCreate() {
  MainMenuManager::OnReconnectionStarted.Connect(this, [this] { m_isLeaving = true; });
}

void TutorialManager::OnStart() {
  GameEvents().ConnectionQualityChanged.Connect(this, [this](ConnectionQuality quality, NetErrorCode) {
    if (quality == ConnectionQuality::NO_CONNECTION) object->Get<TutorialUtils>()->HideAll();
  });
  if (world().First<BattleView>()) {
    AnalyticsEvents().BattleFinished.Connect(this, [this](bool won) {
      if (won) TellOfStep();
    });
    return BeginInBattle().Forget();
  }
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] { Initialize(); });
  if (MainMenuManager::DataRetrieved) Initialize();
}

Routine TutorialManager::BeginInBattle() {
  co_await Frames(2);
  Initialize();
}

void TutorialManager::Initialize() {
  if (m_isLeaving) return;
  Animator& animator = *object->Get<Animator>();
  if (m_userData->HasFinishedTheTutorial()) {
    animator.SetMachine({});
    object->Get<TutorialUtils>()->HideAll();
    return object->SetActive(false);  // for another player the scene is loaded again
  }
  std::string address = "tutorial/" + std::string(NameOf(m_userData->tutorialStep));
  Asset<Machine> machine = Assets().Now<Machine>(address);
  if (!machine)
    return LogError("[TutorialManager] - step {} has no controller: {}", NameOf(m_userData->tutorialStep), machine.failure());
  LogInfo("[TutorialManager] - {}", address);
  animator.SetMachine(machine);
}

void TutorialManager::AdvanceToNextTutorial() {
  if (!m_userData->HasFinishedTheTutorial()) {
    TellOfStep();
    m_userData->tutorialStep = TutorialStep(int(m_userData->tutorialStep) + 1);
  }
  Initialize();
}

void TutorialManager::TellOfStep() const {
  TutorialStep step = m_userData->tutorialStep;
  double seconds = Time().game - std::exchange(s_lastStep, Time().game);
  AnalyticsEvents().TutorialStep(TutorialStepEventArgs{int(step), std::string(NameOf(step)), float(seconds)});
}

Injector& TutorialManager::injector() const { return world().First<SceneContext>()->injector(); }

void TutorialManager::ChangeScene(std::string_view scene) {
  if (scene == "classroom") return GoToBattle().Forget();
  LogError("[TutorialStateBase] - tutorial targetScene doesn't match the loaded scene, so it wont execute");
}

/// If no battle is found, the step begins again, so that the player isn't left in a locked menu. After a second refusal, or a
/// long search, an alert offers another try, as nobody can cancel a lesson.
Task<> TutorialManager::GoToBattle() {
  Ref<MatchmakingScreenController> lobby = injector().Get<MatchmakingScreenController>();
  Ref<IScreen> screen = co_await lobby->OpenTutorialMatchmakingScreen();
  injector().Get<IMatchmakingService>()->StartMatchmaking(m_userData->SessionToken, battleMode, "", 0, false);
  if (!screen) co_return;
  screen->GetGameObjectReference("BattleButton")->SetActive(false);
  screen->GetGameObjectReference("LoadingEffect")->SetActive(true);
  Task<> closed = Next(screen->OnClosed());
  double end = Time().real + longestSearch;
  co_await Until([&] { return closed.Done() || Time().real >= end; });
  if (closed.Done()) {
    co_await RealSeconds(2);
    if (TheGameManager().IsClientConnected()) co_return;
    if (!std::exchange(m_hasTriedAgain, true)) co_return Initialize();
  }
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::MATCHMAKER_ERROR);
}
