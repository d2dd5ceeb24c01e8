#include "game/app/states/States.h"

#include "game/app/states/AUTHENTICATION_GameManagerState.h"
#include "game/app/states/CLIENT_GAMEDATA_RETRIEVAL_GameManagerState.h"
#include "game/app/states/CONTENT_UPDATE_GameManagerState.h"
#include "game/app/states/ERROR_GameManagerState.h"
#include "game/app/states/INBATTLE_GameManagerState.h"
#include "game/app/states/INIT_GameManagerState.h"
#include "game/app/states/INMENU_GameManagerState.h"
#include "game/app/states/LOAD_GAME_ASSETS_GameManagerState.h"
#include "game/app/states/SYSTEM_AVAILABILITY_CHECK_GameManagerState.h"

template <class... S> static ClientStateMachine::States MakeAll() {
  ClientStateMachine::States states;
  (states.push_back(Make<S>()), ...);
  return states;
}

ClientStateMachine::States MakeClientStates() {
  return MakeAll<INIT_GameManagerState, AUTHENTICATION_GameManagerState, CLIENT_GAMEDATA_RETRIEVAL_GameManagerState,
                 SYSTEM_AVAILABILITY_CHECK_GameManagerState, CONTENT_UPDATE_GameManagerState, LOAD_GAME_ASSETS_GameManagerState,
                 INMENU_GameManagerState, INBATTLE_GameManagerState, ERROR_GameManagerState>();
}
