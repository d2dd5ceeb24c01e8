#include <algorithm>

#include "game/data/Currencies.h"
#include "game/records/shop/PlayerActions.h"
#include "game/records/shop/TrainerOrders.h"
#include "localworld/functions/Functions.h"

namespace {
struct Refusal {
  ShopErrorCode code;
  std::string message;
};

/// An order that was checked. Of hair and of eyebrows, only the last ones in it count.
struct Sale {
  std::map<std::string, const CharacterVisualDef*> wanted;
  std::map<Currency, int64_t> cost;
};

bool IsTheirs(const LocalPlayer& player, const Skin& skin, const CharacterVisualDef& visual) {
  if (visual.IsClothing()) return std::ranges::count(player.inventory, visual.Id, &ItemInstanceData::ItemId) > 0;
  return skin.hairId == visual.Id || skin.eyebrowsId == visual.Id;
}

/// Checks an order. What the player already has costs nothing, as the client may have missed an answer.
Sale Understand(const FunctionCall& call, const PurchaseOrderRequest& order, const Skin& skin) {
  const LocalTrainers& trainers = call.backend.title.trainers;
  auto shop = trainers.shops.find(order.ShopId);
  if (shop == trainers.shops.end()) throw Refusal{ShopErrorCode::ShopNotFound, order.ShopId};
  std::map<std::string, Price> prices;
  Sale sale;
  for (const OrderProduct& ordered : order.Products) {
    auto product = std::ranges::find(shop->second.Products, ordered.ProductId, [](auto& each) { return each->Id; });
    const CharacterVisualDef* visual = trainers.Visual(ordered.ProductId);
    if (product == shop->second.Products.end() || !visual || visual->gender != skin.gender)
      throw Refusal{ShopErrorCode::ProductNotFound, ordered.ProductId};
    auto price = std::ranges::find((*product)->Prices, ordered.ChosenCurrency, &Price::Currency);
    if (price == (*product)->Prices.end()) throw Refusal{ShopErrorCode::PriceNotFound, ordered.ProductId};
    std::string place = visual->IsClothing() ? visual->Id : visual->categoryTag;
    sale.wanted[place] = visual;
    prices[place] = IsTheirs(call.player, skin, *visual) ? Price{} : *price;
  }
  for (auto& [place, price] : prices) sale.cost[price.Currency] += price.Amount;
  return sale;
}

void Pay(LocalPlayer& player, const std::map<Currency, int64_t>& cost) {
  auto balance = [&](Currency currency) -> int& { return player.currencies[NamesOf(currency).code]; };
  for (auto& [currency, amount] : cost)
    if (balance(currency) < amount) throw Refusal{ShopErrorCode::NotEnoughCurrency, std::string(NameOf(currency))};
  for (auto& [currency, amount] : cost) balance(currency) -= int(amount);
}

std::shared_ptr<Item> Hand(LocalBackend& backend, LocalPlayer& player, const std::string& itemId) {
  auto owned = std::ranges::find(player.inventory, itemId, &ItemInstanceData::ItemId);
  auto garment = std::make_shared<Garment>();
  garment->UID = owned == player.inventory.end() ? backend.Grant(player, itemId).ItemInstanceId : owned->ItemInstanceId;
  garment->ItemDefId = itemId;
  return garment;
}
}  // namespace

/// Sells clothes, hair and eyebrows.
Json Purchase(FunctionCall& call) try {
  PurchaseOrderRequest order;
  ReadJson(call.argument, order).ThrowIfAny();
  Skin skin = SkinOf(call.player), before = skin;
  Sale sale = Understand(call, order, skin);
  Pay(call.player, sale.cost);
  auto granted = std::make_shared<ItemsGranted>();
  for (auto& [place, visual] : sale.wanted) {
    if (visual->IsClothing())
      granted->Items.push_back(Hand(call.backend, call.player, visual->Id));
    else
      (visual->OccupiesSlot(VisualSlots::HAIR) ? skin.hairId : skin.eyebrowsId) = visual->Id;
  }
  if (!(skin == before)) SetSkin(call.player, skin);
  PlayerActionList actions{granted, BalancesOf(call.player)};
  if (order.ShopId == "HairSalon") actions.push_back(NewLook(skin));
  return WriteJson(PurchaseResponse{{}, order.Products, SerializeActions(actions)}, {.leaveNullsOut = true});
} catch (const Refusal& refusal) {
  return WriteJson(PurchaseResponse{ShopError{refusal.code, refusal.message}, {}, "[]"});
}
