#pragma once
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IAnalytics.h"
#include "game/contracts/IGiftService.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"
#include "game/tutorial/states/MenuStates.h"
#include "game/ui/home/MatchmakingScreen/MatchmakingScreenController.h"

/// The first thing that the guide says.
class Welcome : public GuideLine {
  Routine Play() override;
  Ref<IAnalytics> m_analytics;
  COMPONENT(Welcome, GuideLine, INJECTED(m_analytics))
};

class StarterSelection : public MenuState {
  Routine Play() override;
  Ref<UIStarterSelectionModel> m_model;
  COMPONENT(StarterSelection, MenuState, INJECTED(m_model))
};

/// Asks whether this monster is the right one.
class StarterConfirmation : public MenuState {
  Routine Play() override;
  Ref<UIStarterSelectionModel> m_model;
  COMPONENT(StarterConfirmation, MenuState, INJECTED(m_model))
};

/// The backend gives the player the chosen monster.
class GoodChoice : public MenuState {
  Routine Play() override;
  Ref<UIStarterSelectionModel> m_model;
  Ref<IGiftService> m_gifts;
  Ref<IAnalytics> m_analytics;
  COMPONENT(GoodChoice, MenuState, INJECTED(m_model, m_gifts, m_analytics))
};

class TrainerAndNameSelection : public MenuState {
  Routine Play() override;
  Task<Ref<IScreen>> EnterRoom();
  Routine AskForName(Ref<InputField> field);
  COMPONENT(TrainerAndNameSelection, MenuState)
};

/// Shows both trainers, and waits until the player begins the battle.
class LetsBattle : public MenuState {
  Routine Play() override;
  Ref<MatchmakingScreenController> m_lobby;
  COMPONENT(LetsBattle, MenuState, INJECTED(m_lobby))
};
