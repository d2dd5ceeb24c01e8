#pragma once
#include "game/app/ClientStateMachine.h"

/// Makes an object for each state of the client.
ClientStateMachine::States MakeClientStates();
