#include <algorithm>

#include "game/base/DataKeys.h"
#include "localworld/functions/Functions.h"

/// Gives gems to a player who has entered an e-mail address, but only once. If the answer was lost, the client can ask again, and
/// gets the same one.
Json ClaimRegisterReward(FunctionCall& call) {
  constexpr const char* name = "RegisterReward";
  constexpr int gems = 100;
  if (const Json* given = call.player.AnswerTo(name)) return *given;
  if (call.player.email.empty()) return Refused("the account has no address yet");
  if (std::ranges::count(call.player.bought, name) > 0) return Refused("it was claimed before");
  call.player.bought.push_back(name);
  call.player.currencies[PlayfabKeys::CURRENCY_NAME_GEMS] += gems;
  Json answer = Granted();
  call.player.Remember(name, answer);
  return answer;
}
