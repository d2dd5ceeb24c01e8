#include "game/app/states/INBATTLE_GameManagerState.h"

#include "engine/base/Log.h"
#include "game/app/GameManager.h"
#include "game/battle/BattleMessages.h"

void INBATTLE_GameManagerState::OnEnter() {
  machine().ManuallyDisconnectedFromGameServer = false;
  BattleMessages::Handle(machine().manager().client(), *this);
}

void INBATTLE_GameManagerState::OnExit() { BattleMessages::Unhandle(machine().manager().client()); }

void INBATTLE_GameManagerState::StopClient() {
  machine().ManuallyDisconnectedFromGameServer = true;
  machine().manager().StopClient();
}

void INBATTLE_GameManagerState::OnStopClient() {
  bool graceful = machine().ManuallyDisconnectedFromGameServer;
  LogInfo("[INBATTLE_GameManagerState] OnStopClient (DisconnectedGracefully={})", graceful ? "True" : "False");
  if (graceful) machine().GoToState(GameStateTag::INIT);
}
