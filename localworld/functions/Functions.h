#pragma once
// Functions that run on the backend. To add one: a file here with such a function, and its line in this file and in
// Functions.cpp.
#include "localworld/backend/LocalBackend.h"

/// A function under way: who called it, and with what.
struct FunctionCall {
  LocalBackend& backend;
  LocalPlayer& player;  // saved when the function returns, as before when it throws
  const Json& argument;
};

/// Gives what the function returns; throws when it must fail as a whole.
using ServerFunction = Json (*)(FunctionCall&);
/// A request may name a "Claim". What was granted for one is never granted again: whoever lost the answer asks once more for it.
Json CallOnce(ServerFunction function, FunctionCall& call);

// Scripts, called with ExecuteScript
Json RequestStarter(FunctionCall&);
Json UseContainer(FunctionCall&);
Json GetAdReward(FunctionCall&);
Json RequestDailyChest(FunctionCall&);
Json GetPlayerProfile(FunctionCall&);
Json LevelUpMonster(FunctionCall&);
Json EvolveMonster(FunctionCall&);
Json LearnSkill(FunctionCall&);
Json ReRollSkinColor(FunctionCall&);
Json PurchaseSkin(FunctionCall&);
Json ClaimRegisterReward(FunctionCall&);

// Typed functions, called with ExecuteFunction
Json CreateCharacter(FunctionCall&);
Json GetUpdatedAdChestQueue(FunctionCall&);
Json GetShop(FunctionCall&);
Json Purchase(FunctionCall&);
Json PurchaseBodyChange(FunctionCall&);
