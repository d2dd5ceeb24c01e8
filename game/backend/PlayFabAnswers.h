#pragma once
// Turns the backend's answers into the records that the game uses.
#include "engine/base/Log.h"
#include "game/backend/PlayFabError.h"
#include "game/contracts/IOnlineService.h"

/// Gives an empty text if the value isn't a text.
std::string TextOf(const Json& json);
/// Gives the account's name and id.
OnlinePlayerInfo PlayerOf(const Json& accountInfo);

/// The backend always sends the account. It is left out if it wasn't asked for.
GetPlayerCombinedInfoResultData ReadCombinedInfo(const Json& answer, bool withAccountInfo);

OnlineOutcome OutcomeOf(const PlayFabResult& result);
Task<OnlineOutcome> OutcomeOf(Owner& owner, Task<PlayFabResult> run);

/// Reads the members that are valid, and logs the others. False if anything was missing or wrong.
template <class T> bool ReadAnswer(const Json& json, T& out) {
  Findings wrong = ReadJson(json, out);
  if (!wrong.Empty()) LogWarning("[PlayfabService] The backend's answer has another form: {}", wrong.Text());
  return !json.IsNull() && wrong.Empty();
}
template <class T> T ReadAnswer(const Json& json) {
  T out{};
  ReadAnswer(json, out);
  return out;
}
/// Gives the result of a function of the backend. Some functions return it as a JSON text.
Json FunctionResultOf(const Json& answer);
/// Reads the one member of the answer that is of interest.
template <class T> OnlineAnswer<T> AnswerOf(const PlayFabResult& result, const char* member) {
  OnlineAnswer<T> answer{OutcomeOf(result)};
  if (result.Result) answer.isWhole = ReadAnswer((*result.Result)[member], answer.result);
  return answer;
}
template <class T> Task<OnlineAnswer<T>> AnswerOf(Owner&, Task<PlayFabResult> run, const char* member) {
  PlayFabResult result = co_await run;
  co_return AnswerOf<T>(result, member);
}
