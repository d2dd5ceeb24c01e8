// The catalog, what players own of it, and purchases in the phone's store.
#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "localworld/backend/LocalCalls.h"

namespace {
/// Every receipt grants its item once, whoever brings it.
Json Redeem(LocalCall& call, const std::string& receipt, const std::string& productId) {
  std::string hash = HashOf(receipt);
  auto used = [&](const LocalPlayer& player) { return std::ranges::count(player.receipts, hash) > 0; };
  if (call.backend.players.FindIf(used)) throw LocalError{1022, "ReceiptAlreadyUsed"};
  auto& catalog = call.backend.title.catalog;
  auto item = std::ranges::find_if(catalog, [&](const ItemDefinition& i) { return Iequals(i.ItemId, productId); });
  if (item == catalog.end()) throw LocalError{1178, "NoMatchingCatalogItemForReceipt"};
  ItemInstanceData granted = call.backend.Grant(*call.player, item->ItemId);
  call.player->receipts.push_back(hash);
  Json fulfillment = Json::Object({{"FulfilledItems", WriteJson(std::vector{granted}, {.leaveNullsOut = true})}});
  return Json::Object({{"Fulfillments", Json::List({std::move(fulfillment)})}});
}
}  // namespace

Json GetUserInventory(LocalCall& call) {
  return Json::Object({{"Inventory", WriteJson(call.player->inventory, {.leaveNullsOut = true})},
                       {"VirtualCurrency", WriteJson(call.player->currencies)}});
}

Json GetCatalogItems(LocalCall& call) {
  return Json::Object({{"Catalog", WriteJson(call.backend.title.catalog, {.leaveNullsOut = true})}});
}

Json ValidateGooglePlayPurchase(LocalCall& call) {
  std::string receipt = call.Text("ReceiptJson");
  if (call.Text("Signature") != ToHex(Sha256("The sample store: " + receipt))) throw LocalError{1021, "InvalidReceipt"};
  std::string productId = ParseJson(receipt).json["productId"].AsText();
  return Redeem(call, receipt, productId);
}

/// This store's receipts are sealed; a stand-in's holds the product's id alone.
Json ValidateIOSReceipt(LocalCall& call) {
  std::string receipt = call.Text("ReceiptData");
  return Redeem(call, receipt, receipt.substr(0, receipt.find(':')));
}
