// Functions that run on the backend, and receipts of the phone's store.
#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/device/Prefs.h"
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
constexpr int receiptAlreadyUsed = 1022;

/// Remembers that this player's receipt is on its way; says whether it was before, perhaps in an earlier run.
bool WasSentBefore(const std::string& player, const std::string& receipt) {
  std::string key = "SentReceipt_" + ToHex(Sha256(player + receipt));
  bool before = Prefs().Has(key);
  Prefs().Set(key, 1);
  return before;
}

/// A receipt counts once. When the answer to this player's own attempt was lost, or the store hasn't heard of it, the next
/// one is told that it is used up: the player has the item then.
bool WorkedBefore(const PlayFabResult& result, bool sentBefore) {
  return result.Error && result.Error->Error == receiptAlreadyUsed && (sentBefore || result.Error->AfterLostAnswer);
}

OnlineAnswer<ValidateGooglePlayPurchaseResult> Granted(ItemInstanceData item) {
  ValidateGooglePlayPurchaseResult result;
  result.Fulfillments.emplace_back().FulfilledItems.push_back(std::move(item));
  return Succeeded(std::move(result));
}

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
  OnlineAnswer<Json> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  if (const Json& error = (*result.Result)["Error"]; !error.IsNull()) {
    answer.error = OnlineServiceErrorCode::Unknown;
    answer.message = TextOf(error["Message"]);
    LogInfo("ExecuteScript failed with error: {}", answer.message);
    co_return answer;
  }
  answer.result = (*result.Result)["FunctionResult"];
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
  if (result.Error) throw OnlineServiceException(result.Error->Report());
  if (!result.Result) throw OnlineServiceException("Result from backend was null");
  if (!(*result.Result)["Error"].IsNull()) throw OnlineServiceException("");
  co_return (*result.Result)["FunctionResult"];
}

Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> PlayfabService::ValidateGooglePlayPurchase(
    ValidateGooglePlayPurchaseRequest request) {
  bool sentBefore = WasSentBefore(m_playFabId, request.ReceiptJson);
  Json json = WriteJson(request, {.leaveNullsOut = true});
  Task<PlayFabResult> run = Run("ValidateGooglePlayPurchase", {"/Client/ValidateGooglePlayPurchase"}, std::move(json));
  PlayFabResult result = co_await run;
  if (!WorkedBefore(result, sentBefore)) co_return ReceiptAnswer(result);
  ItemInstanceData item;
  item.ItemId = TextOf(ParseJson(request.ReceiptJson).json["productId"]);
  co_return Granted(std::move(item));
}

Task<OnlineAnswer<ValidateIOSReceiptResult>> PlayfabService::ValidateIOSReceipt(ValidateIOSReceiptRequest request) {
  bool sentBefore = WasSentBefore(m_playFabId, request.ReceiptData);
  Task<PlayFabResult> run = Run("ValidateIOSReceipt", {"/Client/ValidateIOSReceipt"}, WriteJson(request));
  PlayFabResult result = co_await run;
  if (!WorkedBefore(result, sentBefore)) co_return ReceiptAnswer(result);
  // this store's receipts don't tell what was bought: the newest item does
  Task<OnlineAnswer<GetUserInventoryResponse>> asked = ClientGetUserInventory(m_playFabId);
  OnlineAnswer<GetUserInventoryResponse> owned = co_await asked;
  auto newest = std::ranges::max_element(owned.result.Items, {}, &ItemInstanceData::PurchaseDate);
  if (newest == owned.result.Items.end()) co_return ReceiptAnswer(result);
  co_return Granted(*newest);
}
