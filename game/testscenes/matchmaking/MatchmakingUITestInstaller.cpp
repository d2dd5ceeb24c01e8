#include "game/testscenes/matchmaking/MatchmakingUITestInstaller.h"

#include "engine/input/Input.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/data/GameDataManager.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/ProfilePictureCacheService.h"
#include "game/ui/framework/registry/SampleMenu.h"

void MatchmakingUITestInstaller::OnCreate() { SampleMenu::ProvideContext(); }

void MatchmakingUITestInstaller::CreateAll() {
  Provide<UserData, ArenaAdmission, NullFriendsService, FakeMatchmakingService, ProfilePictureCacheService,
          UIMatchmakingScreenModel, MatchmakingScreenController>();
  m_portraits = world().Instantiate(Assets().Now<TemplateData>("CharacterHeadshotHelper"), object);
}

void MatchmakingUITestInstaller::BindAll(Injector&) {
  Injector& project = ProjectContext::Instance().injector();
  InstallerBase::BindAll(project);
  project.Bind(m_portraits->Get<CharacterHeadshotHelper>());
}

void MatchmakingUITestInstaller::OnStart() {
  m_matchmakingScreenController->Initialize();
  Prepare().Forget();
}

Task<> MatchmakingUITestInstaller::Prepare() {
  co_await GameDataManager::Instance().LoadGameAssets();  // the log reports what is missing
  m_userData->PlayerId = "FakePlayerId";
  m_userData->SetDisplayName("FakePlayer");
  m_userData->Fame = 100;
  m_userData->tutorialStep = TutorialStep::DONE;
  m_isReady = true;
}

void MatchmakingUITestInstaller::Open() {
  m_userData->tutorialStep = m_inTutorial ? TutorialStep::BATTLE_FINAL_TEST : TutorialStep::DONE;
  m_matchmakingScreenController->OpenMatchmakingScreen().Forget();
}

void MatchmakingUITestInstaller::OnUpdate(float) {
  if (!m_isReady) return;
  m_matchmakingService->Update();
  if (Keys(KeyCode::Keypad0).pressed) Open();
  if (Keys(KeyCode(int(KeyCode::Keypad1) + 3)).pressed) m_matchmakingScreenController->CloseScreen().Forget();
}

void MatchmakingUITestInstaller::OnDestroy() {
  if (m_matchmakingScreenController) m_matchmakingScreenController->CloseScreen().Forget();
}
