// Functions that run on the backend, and receipts of the phone's store.
#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/device/Prefs.h"
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
constexpr int receiptAlreadyUsed = 1022;

/// A receipt that this player sends. The preferences remember it: its answer may be lost, and the store may bring it again at a
/// later start.
class SentReceipt {
 public:
  SentReceipt(const std::string& player, const std::string& receipt)
      : m_key("SentReceipt_" + ToHex(Sha256(player + receipt))), m_wasSent(Prefs().Has(m_key)) {
    Prefs().Set(m_key, 1);
  }
  /// A receipt counts once. When the player's own earlier attempt has used it up, the player has the item.
  bool WorkedBefore(const PlayFabResult& result) const {
    if (!result.Error || result.Error->Error != receiptAlreadyUsed) return false;
    bool isOwn = m_wasSent || result.Error->AfterLostAnswer;
    if (!isOwn) Prefs().Remove(m_key);  // somebody else's: the next attempt must fail, too
    return isOwn;
  }

 private:
  std::string m_key;
  bool m_wasSent;
};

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
  if (result.Error) throw OnlineServiceException(result.Error->Report());
  if (!result.Result) throw OnlineServiceException("Result from backend was null");
  if (!(*result.Result)["Error"].IsNull()) throw OnlineServiceException("");
  co_return FunctionResultOf(*result.Result);
}

Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> PlayfabService::ValidateGooglePlayPurchase(
    ValidateGooglePlayPurchaseRequest request) {
  SentReceipt receipt(m_playFabId, request.ReceiptJson);
  Json json = WriteJson(request, {.leaveNullsOut = true});
  Task<PlayFabResult> run = Run("ValidateGooglePlayPurchase", {"/Client/ValidateGooglePlayPurchase"}, std::move(json));
  PlayFabResult result = co_await run;
  if (!receipt.WorkedBefore(result)) co_return ReceiptAnswer(result);
  ItemInstanceData item;
  item.ItemId = TextOf(ParseJson(request.ReceiptJson).json["productId"]);
  co_return Granted(std::move(item));
}

Task<OnlineAnswer<ValidateIOSReceiptResult>> PlayfabService::ValidateIOSReceipt(ValidateIOSReceiptRequest request) {
  SentReceipt receipt(m_playFabId, request.ReceiptData);
  Task<PlayFabResult> run = Run("ValidateIOSReceipt", {"/Client/ValidateIOSReceipt"}, WriteJson(request));
  PlayFabResult result = co_await run;
  if (!receipt.WorkedBefore(result)) co_return ReceiptAnswer(result);
  // this store's receipts don't tell what was bought: the newest item does
  Task<OnlineAnswer<GetUserInventoryResponse>> asked = ClientGetUserInventory(m_playFabId);
  OnlineAnswer<GetUserInventoryResponse> owned = co_await asked;
  auto newest = std::ranges::max_element(owned.result.Items, {}, &ItemInstanceData::PurchaseDate);
  if (newest == owned.result.Items.end()) co_return ReceiptAnswer(result);
  co_return Granted(*newest);
}
