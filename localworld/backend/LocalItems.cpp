// Calls for the catalog, for the player's items, and for purchases in the phone's store.
#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/contracts/IPhoneStore.h"
#include "localworld/backend/LocalCalls.h"

namespace {
/// Checks a store's receipt, and grants its item. Each receipt counts once, whoever sends it.
Json Redeem(LocalCall& call, const std::string& receipt, const std::string& seal, const std::string& productId) {
  if (seal != SealOfOrder(receipt)) throw LocalError{1021, "InvalidReceipt"};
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
  std::string receipt = call.Text("ReceiptJson"), seal = call.Text("Signature");
  return Redeem(call, receipt, seal, ParseJson(receipt).json["productId"].AsText());
}

/// The receipt is "product:order:seal". Real ones are encrypted.
Json ValidateIOSReceipt(LocalCall& call) {
  std::string receipt = call.Text("ReceiptData");
  size_t end = std::min(receipt.size(), receipt.rfind(':'));
  return Redeem(call, receipt.substr(0, end), receipt.substr(std::min(receipt.size(), end + 1)),
                receipt.substr(0, receipt.find(':')));
}
