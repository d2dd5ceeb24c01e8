#include "localworld/functions/Functions.h"

#include "localworld/backend/LocalCalls.h"

namespace {
using Functions = std::map<std::string, ServerFunction>;

const Functions& Scripts() {
  static const Functions scripts = {
      {"RequestStarter", RequestStarter},
      {"UseContainer", UseContainer},
      {"GetAdReward", GetAdReward},
      {"RequestDailyChest", RequestDailyChest},
      {"GetPlayerProfile", GetPlayerProfile},
      {"LevelUpMonster", LevelUpMonster},
      {"EvolveMonster", EvolveMonster},
      {"learnSkill", LearnSkill},
      {"ReRollSkinColor", ReRollSkinColor},
      {"PurchaseSkin", PurchaseSkin},
      {"ClaimRegisterReward", ClaimRegisterReward},
  };
  return scripts;
}

const Functions& TypedFunctions() {
  static const Functions functions = {
      {"CreateCharacter", CreateCharacter},
      {"GetUpdatedAdChestQueue", GetUpdatedAdChestQueue},
      {"GetShop", GetShop},
      {"Purchase", Purchase},
      {"PurchaseBodyChange", PurchaseBodyChange},
  };
  return functions;
}

/// If a function fails, the call itself succeeds and contains the error. The player stays as before.
Json Run(LocalCall& call, const Functions& functions) {
  std::string name = call.Text("FunctionName");
  Json answer = Json::Object({{"FunctionName", name}});
  auto function = functions.find(name);
  LocalPlayer before = *call.player;
  try {
    if (function == functions.end()) throw std::runtime_error("No function named " + name + " was found to execute");
    FunctionCall running{call.backend, *call.player, call.request["FunctionParameter"]};
    answer.Set("FunctionResult", CallOnce(function->second, running));
  } catch (const std::exception& failure) {
    *call.player = std::move(before);
    answer.Set("Error", Json::Object({{"Error", "JavascriptException"}, {"Message", failure.what()}}));
  }
  return answer;
}
}  // namespace

Json Granted(std::string message) { return Json::Object({{"success", true}, {"message", std::move(message)}}); }
Json Refused(const char* reason) { return Json::Object({{"success", false}, {"message", reason}}); }

Json CallOnce(ServerFunction function, FunctionCall& call) {
  if (!call.argument.Has("Claim")) return function(call);
  std::string claim = "Claim " + call.argument["Claim"].AsText();
  if (const Json* given = call.player.AnswerTo(claim)) return *given;
  Json answer = function(call);
  if (answer["success"].AsBool().value_or(false)) call.player.Remember(claim, answer);
  return answer;
}

Json ExecuteCloudScript(LocalCall& call) { return Run(call, Scripts()); }
Json ExecuteFunction(LocalCall& call) { return Run(call, TypedFunctions()); }
