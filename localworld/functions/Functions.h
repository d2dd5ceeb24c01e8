#pragma once
// Functions that run on the backend. To add one: a file here with a function of this form, and its line in Functions.cpp.
#include "localworld/backend/LocalBackend.h"

/// A function under way: who called it, and with what.
struct FunctionCall {
  LocalBackend& backend;
  LocalPlayer& player;  // saved afterwards
  const Json& argument;
};

/// By name; gives what the function returns. Throw std::runtime_error when it must fail as a whole.
using ServerFunction = Json (*)(FunctionCall&);

// Scripts, called with ExecuteScript
Json RequestStarter(FunctionCall&);

// Typed functions, called with ExecuteFunction
Json CreateCharacter(FunctionCall&);
