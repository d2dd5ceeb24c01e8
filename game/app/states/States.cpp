#include "game/app/states/States.h"

#include "engine/device/Alert.h"
#include "game/app/GameManager.h"
#include "game/base/LoadingScreenManager.h"

namespace {
/// Asks for the next state at once.
class PassingState : public GameManagerStateBase {
 public:
  PassingState(GameStateTag tag, GameStateTag next, std::optional<LoadingMilestones> milestone)
      : m_tag(tag), m_next(next), m_milestone(milestone) {}
  GameStateTag Tag() const override { return m_tag; }

 private:
  void OnEnter() override {
    if (m_milestone) GameEvents().OnGameLoadingMilestoneEvent(*m_milestone);
    machine().GoToState(m_next);
  }
  GameStateTag m_tag, m_next;
  std::optional<LoadingMilestones> m_milestone;
};

class InitState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::INIT; }

 private:
  void OnEnter() override { Start().Forget(); }
  Task<> Start() {
    Task<> shown = LoadingScreenManager::Instance().Show();
    GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::LOCALIZATION_ASSETS);
    machine().GoToState(GameStateTag::AUTHENTICATION);
    co_await shown;
    machine().StartLoadingMenu();
  }
};

class AssetsState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::LOAD_GAME_ASSETS; }

 private:
  void OnEnter() override {
    GameEvents().OnGameLoadingMilestoneEvent(LoadingMilestones::GAME_ASSETS);
    machine().NotifyDataAndSystemsReady(GameStatusCode::OK);
  }
};

class MenuState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::IN_MENU; }

 private:
  void OnEnter() override { machine().TriggerClientReadyEvent(); }
};

class ErrorState : public GameManagerStateBase {
 public:
  GameStateTag Tag() const override { return GameStateTag::ERROR; }

 private:
  void OnEnter() override { Ask().Forget(); }
  Task<> Ask() {
    std::string cause(NameOf(machine().GetLastNetError()));
    std::vector<std::string> buttons{"Retry"};
    Task<int> answer = Alert("Connection lost", cause, buttons);
    co_await answer;
    machine().RestartGame();
  }
};
}  // namespace

ClientStateMachine::States MakeClientStates() {
  ClientStateMachine::States states;
  auto pass = [&](GameStateTag tag, GameStateTag next, std::optional<LoadingMilestones> milestone) {
    states.push_back(Make<PassingState>(tag, next, milestone));
  };
  states.push_back(Make<InitState>());
  pass(GameStateTag::AUTHENTICATION, GameStateTag::CLIENT_GAMEDATA_RETRIEVAL, LoadingMilestones::AUTHENTICATED);
  pass(GameStateTag::CLIENT_GAMEDATA_RETRIEVAL, GameStateTag::SYSTEM_AVAILABILITY_CHECK, LoadingMilestones::DATA_RETRIEVED);
  pass(GameStateTag::SYSTEM_AVAILABILITY_CHECK, GameStateTag::CONTENT_UPDATE, LoadingMilestones::SYSTEM_AVAILABILITY_CHECKED);
  pass(GameStateTag::CONTENT_UPDATE, GameStateTag::LOAD_GAME_ASSETS, LoadingMilestones::CONTENT_UPDATE);
  states.push_back(Make<AssetsState>());
  states.push_back(Make<MenuState>());
  states.push_back(Make<ErrorState>());
  return states;
}
