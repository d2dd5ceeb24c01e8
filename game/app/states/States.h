#pragma once
#include "game/app/ClientStateMachine.h"

/// One object for each state of the client.
ClientStateMachine::States MakeClientStates();
