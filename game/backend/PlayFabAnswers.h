#pragma once
// From the backend's answers to what the game asked for.
#include "engine/base/Log.h"
#include "game/backend/PlayFabError.h"
#include "game/contracts/IOnlineService.h"

/// Empty for whatever is no text.
std::string TextOf(const Json& json);
/// Name and id of an account.
OnlinePlayerInfo PlayerOf(const Json& accountInfo);

/// The account comes with every answer, but counts only where it was asked for.
GetPlayerCombinedInfoResultData ReadCombinedInfo(const Json& answer, bool withAccountInfo);

OnlineOutcome OutcomeOf(const PlayFabResult& result);
Task<OnlineOutcome> OutcomeOf(Owner& owner, Task<PlayFabResult> run);

/// Takes what fits, and logs what doesn't. False when not all of it was there and readable.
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
/// What a function of the backend returned; some return a text that holds their JSON.
Json FunctionResultOf(const Json& answer);
/// One member of the answer is what was asked for.
template <class T> OnlineAnswer<T> AnswerOf(const PlayFabResult& result, const char* member) {
  OnlineAnswer<T> answer{OutcomeOf(result)};
  if (result.Result) answer.isWhole = ReadAnswer((*result.Result)[member], answer.result);
  return answer;
}
template <class T> Task<OnlineAnswer<T>> AnswerOf(Owner&, Task<PlayFabResult> run, const char* member) {
  PlayFabResult result = co_await run;
  co_return AnswerOf<T>(result, member);
}
