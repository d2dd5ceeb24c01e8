#pragma once
// The functions that run on the backend. To add one, write a file with such a function, and add a line here and in Functions.cpp.
#include "localworld/backend/LocalBackend.h"

/// A call of a function.
struct FunctionCall {
  LocalBackend& backend;
  LocalPlayer& player;  // saved when the function returns; if it throws, the player stays as before
  const Json& argument;
};

/// Returns the function's result. Throws if it fails.
using ServerFunction = Json (*)(FunctionCall&);
/// The answers of scripts that only say whether it was done. A refusal must not have changed anything.
Json Granted(std::string message = "");
Json Refused(const char* reason);

/// A request can have a "Claim". If the answer was lost, the client asks again with the same claim. It gets the first answer, and
/// nothing is granted twice.
Json CallOnce(ServerFunction function, FunctionCall& call);

// These scripts are called with ExecuteScript.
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

// These functions with types are called with ExecuteFunction.
Json CreateCharacter(FunctionCall&);
Json GetUpdatedAdChestQueue(FunctionCall&);
Json GetShop(FunctionCall&);
Json Purchase(FunctionCall&);
Json PurchaseBodyChange(FunctionCall&);
