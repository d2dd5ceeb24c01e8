// Functions that run on the backend, and receipts of the phone's store.
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
OnlineAnswer<ValidateGooglePlayPurchaseResult> ReceiptAnswer(const PlayFabResult& result) {
  OnlineAnswer<ValidateGooglePlayPurchaseResult> answer{OutcomeOf(result)};
  if (result.Result) answer.result = ReadAnswer<ValidateGooglePlayPurchaseResult>(*result.Result);
  return answer;
}
}  // namespace

Task<OnlineAnswer<Json>> PlayfabService::ExecuteScript(std::string scriptName, Json args) {
  Json request =
      Json::Object({{"FunctionName", scriptName}, {"FunctionParameter", std::move(args)}, {"GeneratePlayStreamEvent", true}});
  Task<PlayFabResult> run = Run("ExecuteScript", {"/Client/ExecuteCloudScript"}, std::move(request));
  PlayFabResult result = co_await run;
  m_hasChangedSince = true;
  OnlineAnswer<Json> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  if (const Json& error = (*result.Result)["Error"]; !error.IsNull()) {
    answer.error = OnlineServiceErrorCode::Unknown;
    answer.message = TextOf(error["Message"]);
    LogInfo("ExecuteScript failed with error: {}", answer.message);
    co_return answer;
  }
  answer.result = FunctionResultOf(*result.Result);
  if (answer.result.IsNull())
    LogError("result.Error == null but result.FunctionResult is null too! result: {}", result.Result->Text());
  co_return answer;
}

Task<Json> PlayfabService::RunFunction(std::string functionName, Json parameter) {
  Json request = Json::Object({{"Entity", m_entity},
                               {"FunctionName", functionName},
                               {"FunctionParameter", std::move(parameter)},
                               {"GeneratePlayStreamEvent", true}});
  Task<PlayFabResult> sent = m_client.Send({"/CloudScript/ExecuteFunction", Credential::EntityToken}, std::move(request));
  PlayFabResult result = co_await sent;
  m_hasChangedSince = true;
  if (result.Error) throw OnlineServiceException(result.Error->Report());
  if (!result.Result) throw OnlineServiceException("Result from backend was null");
  if (!(*result.Result)["Error"].IsNull()) throw OnlineServiceException("");
  co_return FunctionResultOf(*result.Result);
}

Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> PlayfabService::ValidateGooglePlayPurchase(
    ValidateGooglePlayPurchaseRequest request) {
  Json json = WriteJson(request, {.leaveNullsOut = true});
  Task<PlayFabResult> run = Run("ValidateGooglePlayPurchase", {"/Client/ValidateGooglePlayPurchase"}, std::move(json));
  PlayFabResult result = co_await run;
  m_hasChangedSince = true;
  co_return ReceiptAnswer(result);
}

Task<OnlineAnswer<ValidateIOSReceiptResult>> PlayfabService::ValidateIOSReceipt(ValidateIOSReceiptRequest request) {
  Task<PlayFabResult> run = Run("ValidateIOSReceipt", {"/Client/ValidateIOSReceipt"}, WriteJson(request));
  PlayFabResult result = co_await run;
  m_hasChangedSince = true;
  co_return ReceiptAnswer(result);
}
