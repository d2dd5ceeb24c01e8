#include "game/backend/PlayFabAnswers.h"

std::string TextOf(const Json& json) { return json.IsText() ? *json.text() : std::string(); }

OnlinePlayerInfo PlayerOf(const Json& accountInfo) {
  OnlinePlayerInfo player;
  player.DisplayName = TextOf(accountInfo["TitleInfo"]["DisplayName"]);
  player.PlayerId = TextOf(accountInfo["PlayFabId"]);
  player.Email = TextOf(accountInfo["PrivateInfo"]["Email"]);
  return player;
}

Json FunctionResultOf(const Json& answer) {
  const Json& result = answer["FunctionResult"];
  const std::string* text = result.text();
  if (!text || !(text->starts_with("{") || text->starts_with("["))) return result;
  ParsedJson inside = ParseJson(*text);
  return inside ? inside.json : result;
}

OnlineOutcome OutcomeOf(const PlayFabResult& result) {
  if (result.Result) return {.error = OnlineServiceErrorCode::Success};
  if (!result.Error) return {};
  return {.error = OnlineServiceErrorCode(result.Error->Error), .message = result.Error->Report()};
}

Task<OnlineOutcome> OutcomeOf(Owner&, Task<PlayFabResult> run) {
  PlayFabResult result = co_await run;
  co_return OutcomeOf(result);
}
