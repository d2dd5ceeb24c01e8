// Runs functions on the backend, and sends it the receipts of the phone's store.
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
constexpr double secondsToAnswer = 45;  // the rest of the minute remains to find out what has happened

OnlineAnswer<ValidateGooglePlayPurchaseResult> ReceiptAnswer(const PlayFabResult& result) {
  OnlineAnswer<ValidateGooglePlayPurchaseResult> answer{OutcomeOf(result)};
  if (result.Result) answer.result = ReadAnswer<ValidateGooglePlayPurchaseResult>(*result.Result);
  return answer;
}

/// Even if the call has succeeded, the function itself may have failed.
OnlineAnswer<Json> FunctionAnswerOf(const PlayFabResult& result) {
  OnlineAnswer<Json> answer{OutcomeOf(result)};
  if (!result.Result) return answer;
  const Json& error = (*result.Result)["Error"];
  if (error.IsNull())
    answer.result = FunctionResultOf(*result.Result);
  else
    static_cast<OnlineOutcome&>(answer) = {.message = TextOf(error["Message"])};
  return answer;
}
}  // namespace

Task<PlayFabResult> PlayfabService::Change(Task<PlayFabResult> call) {
  m_changes++;
  PlayFabResult result = co_await call;
  m_changes--;
  m_hasChangedSince = true;
  co_return result;
}

Task<OnlineAnswer<Json>> PlayfabService::ExecuteScript(std::string scriptName, Json args) {
  Json request =
      Json::Object({{"FunctionName", scriptName}, {"FunctionParameter", std::move(args)}, {"GeneratePlayStreamEvent", true}});
  PlayFabCall call{.path = "/Client/ExecuteCloudScript", .maxSeconds = secondsToAnswer};
  PlayFabResult result = co_await Change(Run("ExecuteScript", call, std::move(request)));
  OnlineAnswer<Json> answer = FunctionAnswerOf(result);
  if (result.Result && !answer) LogInfo("ExecuteScript failed with error: {}", answer.message);
  if (answer && answer.result.IsNull())
    LogError("result.Error == null but result.FunctionResult is null too! result: {}", result.Result->Text());
  co_return answer;
}

Task<OnlineAnswer<Json>> PlayfabService::RunFunction(std::string functionName, Json parameter) {
  bool mayRepeat = parameter.Has("Claim");
  Json request = Json::Object({{"Entity", m_entity},
                               {"FunctionName", functionName},
                               {"FunctionParameter", std::move(parameter)},
                               {"GeneratePlayStreamEvent", true}});
  PlayFabCall call{.path = "/CloudScript/ExecuteFunction", .credential = Credential::EntityToken, .maxSeconds = secondsToAnswer};
  PlayFabResult result = co_await Change(Send(functionName, call, std::move(request), mayRepeat));
  co_return FunctionAnswerOf(result);
}

Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> PlayfabService::ValidateGooglePlayPurchase(
    ValidateGooglePlayPurchaseRequest request) {
  Json json = WriteJson(request, {.leaveNullsOut = true});
  PlayFabCall call{.path = "/Client/ValidateGooglePlayPurchase", .maxSeconds = secondsToAnswer};
  PlayFabResult result = co_await Change(Run("ValidateGooglePlayPurchase", call, std::move(json)));
  co_return ReceiptAnswer(result);
}

Task<OnlineAnswer<ValidateIOSReceiptResult>> PlayfabService::ValidateIOSReceipt(ValidateIOSReceiptRequest request) {
  PlayFabCall call{.path = "/Client/ValidateIOSReceipt", .maxSeconds = secondsToAnswer};
  PlayFabResult result = co_await Change(Run("ValidateIOSReceipt", call, WriteJson(request)));
  co_return ReceiptAnswer(result);
}
