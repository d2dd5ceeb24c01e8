#include "game/app/ClientStateMachine.h"

#include "engine/base/Log.h"
#include "engine/render/CardQueue.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvases.h"
#include "game/app/GameManager.h"
#include "game/base/GameConfig.h"
#include "game/base/LoadingScreenManager.h"
#include "game/data/MainMenuManager.h"
#include "game/ui/home/HomeScreen/HomeLandscape.h"

ClientStateMachine::ClientStateMachine(GameManager& manager, States states)
    : m_manager(manager), m_titleIdFromLocalConfig(GameConfig::TITLE_ID) {
  RenewBarrier();
  GameEvents().ConnectionQualityChanged.Connect(this, [this](ConnectionQuality quality, NetErrorCode error) {
    if (quality == ConnectionQuality::NO_CONNECTION) SetLastError(GameStatusCode::NETWORK_ERROR, error);
  });
  for (auto& state : states) {
    state->Initialize(*this);
    GameStateTag tag = state->Tag();
    GameManagerStateBase& pooled = *m_states.emplace(tag, std::move(state)).first->second;
    pooled.InjectFrom(ProjectContext::Instance().injector());
  }
  m_reporter.OnStart(OnStateChanged);
  ProjectContext::Instance().injector().Inject(*m_analyticsServiceHelper);
}

void ClientStateMachine::Shutdown() {
  for (auto& [tag, state] : m_states) state->End();
  m_reporter.End();
  m_analyticsServiceHelper->End();
  End();
}

void ClientStateMachine::GoToState(GameStateTag tag) {
  if (HasFailed()) return;
  LogInfo("[GameStateMachine] - GoToState: {} => {}", NameOf(CurrentStateTag()), NameOf(tag));
  m_next = m_states.at(tag).Get();
}

void ClientStateMachine::UpdateState(float dt) {
  if (!m_next || m_next == m_current) {
    if (m_current) m_current->Update(dt);
    return;
  }
  GameManagerStateBase* next = m_next;
  if (m_current) {
    GameStateTag previous = m_current->Tag();
    m_current->Exit();
    OnStateChanged(previous, next->Tag());
  }
  m_current = next;
  m_next = nullptr;
  next->Enter();
}

void ClientStateMachine::Update(float dt) {
  if (Ended() || m_isRestarting) return;
  UpdateState(dt);
  if (m_matchmakingService) m_matchmakingService->Update();
  if (IsLoadingMenu()) return;
  bool fatal = m_lastError == GameStatusCode::AUTH_ERROR || m_lastError == GameStatusCode::DATA_ERROR ||
               m_lastError == GameStatusCode::NETWORK_ERROR;
  if (fatal) GoToState(GameStateTag::ERROR);
}

void ClientStateMachine::ExitAndClearCurrentState() {
  GameManagerStateBase* current = std::exchange(m_current, nullptr);
  m_next = nullptr;
  if (current) current->Exit();
}

void ClientStateMachine::SetLastError(GameStatusCode status, NetErrorCode error) {
  if (HasFailed()) return;  // what breaks now only follows from the first error
  m_lastError = status;
  m_lastNetError = error;
}

void ClientStateMachine::RenewBarrier() {
  m_loadingBarrier = std::make_unique<SingleThreadBarrier>(
      2, [this](bool success) { OnSceneAndDataReady(success); }, "SceneAndDataBarrier");
}

void ClientStateMachine::NotifyDataAndSystemsReady(GameStatusCode status) {
  if (HadDataError) status = GameStatusCode::DATA_ERROR;
  if (status != GameStatusCode::OK) SetLastError(status, NetErrorCode::FAILED_TO_CONNECT);
  m_loadingBarrier->NotifyTaskCompletion(status == GameStatusCode::OK, "DataAndSystems");
}

void ClientStateMachine::OnSceneAndDataReady(bool success) {
  LogInfo("OnSceneAndDataReady: {}", success ? "True" : "False");
  RenewBarrier();
  GoToState(GameStateTag::IN_MENU);
}

bool ClientStateMachine::IsLoadingMenu() const {
  return m_menuLoad.status() == SceneLoadStatus::Loading || m_menuLoad.status() == SceneLoadStatus::Ready;
}

void ClientStateMachine::ReadMenuFiles() {
  m_menuFiles = Assets().Load<SceneData>("Menu");
  m_firstScreen = Assets().Load<TemplateData>("HomeScreen");
  m_place = HomeLandscape::PrepareLastPlace();
  m_menuMusic = Assets().Load<Sound>("sounds/MenuMusic");
  CardQueue::Add([] { RenderTexture(TheCanvases().screen(), true).Clear(); });  // reserves graphics memory for changes of screens
}

void ClientStateMachine::StartLoadingMenu() { LoadMenu().Forget(); }

Task<> ClientStateMachine::LoadMenu() {
  m_menuLoad = TheWorld().LoadScene("Menu");
  bool loaded = co_await m_menuLoad.Finished();
  m_menuFiles = {};
  m_firstScreen = {};
  if (!loaded) {
    SetLastError(GameStatusCode::ASSETS_ERROR, NetErrorCode::FAILED_TO_CONNECT);
    GoToState(GameStateTag::ERROR);
    co_return;
  }
  LogInfo("[LoadScene] DONE");
  GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::MENU_SCENE);
  m_loadingBarrier->NotifyTaskCompletion(true, "LoadMenuScene");
  co_await NextFrame();
  m_menuMusic = {};
}

void ClientStateMachine::RestartGame() {
  if (std::exchange(m_isRestarting, true)) return;
  for (auto& [tag, state] : m_states) state->End();  // their tasks would otherwise go on in the next run
  Restart(this).Forget();
}

Task<> ClientStateMachine::Restart(Ref<ClientStateMachine> machine) {
  co_await machine->m_menuLoad.Finished();  // doesn't wait if nothing was being loaded
  GameEvents().ConnectionQualityChanged.Disconnect(machine.Get());
  machine->m_reporter.Stop();
  MainMenuManager::ClearLoadingProgress();
  co_await LoadingScreenManager::Instance().Show();
  machine->ExitAndClearCurrentState();
  machine->SetLastError(GameStatusCode::OK, NetErrorCode::SUCCESS);
  machine->RestartGameEvent();
  machine->Shutdown();
  TheWorld().LoadScene("Bootstrap");
}
