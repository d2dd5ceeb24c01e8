#include "localworld/social/LocalShop.h"

#include <algorithm>

#include "game/base/DataKeys.h"
#include "game/records/shop/ShopFile.h"

namespace {
/// A single entry or a whole offer of the shop.
struct ForSale {
  std::string uid, currency;
  int price = 0;
  bool isFixed = false;  // whether it can be bought any number of times
  std::vector<OfferItem> goods;
};

std::optional<ForSale> SaleOf(const Element& element) {
  if (auto* offer = dynamic_cast<const Offer*>(&element))
    return ForSale{offer->UID, offer->Currency, int(offer->Price), false, offer->Items};
  auto* item = dynamic_cast<const ShopItem*>(&element);
  if (!item) return {};
  OfferItem good;
  static_cast<ShopItem&>(good) = *item;
  return ForSale{item->UID, item->Currency, int(item->Price), item->ItemType.ends_with("_FIXED"), {good}};
}

template <class F> void EachElement(const std::vector<std::shared_ptr<Element>>& elements, F&& visit) {
  for (const std::shared_ptr<Element>& element : elements) {
    visit(*element);
    EachElement(element->Children, visit);
  }
}

/// Gives the race that a monster has now, as it may have evolved.
std::string RaceOf(const ItemInstanceData& monster) {
  auto evolved = monster.CustomData.find("MonsterRaceID");
  return evolved == monster.CustomData.end() ? monster.ItemId.substr(std::string("Monster_").size()) : evolved->second;
}

/// Monsters and their skins can be owned only once. Who has evolved a monster may buy it again, as the client offers it.
bool IsOwnedOnce(const LocalPlayer& player, const OfferItem& good) {
  return std::ranges::any_of(player.inventory, [&](const ItemInstanceData& owned) {
    if (owned.ItemClass == "Monster") return good.ItemId == "Monster_" + RaceOf(owned);
    return owned.ItemClass == "MonsterSkin" && good.ItemId == owned.ItemId;
  });
}

// Some entries are for one of the player's monsters: the file says "team 2". When it is bought, the client adds the monster's id
// after a colon: "Bundle_2@20446 team 2:0A1B".

std::string WithoutMonster(const std::string& uid) { return uid.substr(0, uid.find(':')); }

void NameMonster(const LocalPlayer& player, ShopItem& item) {
  auto race = item.CustomData.find("monsterRaceId");
  std::vector<const ItemInstanceData*> monsters;
  for (const ItemInstanceData& owned : player.inventory)
    if (owned.ItemClass == "Monster") monsters.push_back(&owned);
  if (race == item.CustomData.end() || monsters.empty()) return;
  const ItemInstanceData& monster = *monsters[size_t(race->second.back() - '1') % monsters.size()];
  item.UID += " " + race->second + ":" + monster.ItemInstanceId;
  race->second = RaceOf(monster);
  item.CustomData["monsterUID"] = monster.ItemInstanceId;
}

}  // namespace

Shop ShopFor(const LocalPlayer& player) {
  Shop shop = ReadShopFile(ReadFile("localworld/title/Mall.json"), Clock().Now(), player.created);
  auto isBought = [&](const std::string& uid) { return std::ranges::count(player.bought, WithoutMonster(uid)) > 0; };
  auto isForNobody = [&](const std::shared_ptr<Element>& element) {
    auto* offer = dynamic_cast<const Offer*>(element.get());
    return offer && !isBought(offer->UID) &&
           std::ranges::any_of(offer->Items, [&](const OfferItem& good) { return IsOwnedOnce(player, good); });
  };
  for (auto& section : shop.Children) {
    for (auto& shelf : section->Children) std::erase_if(shelf->Children, isForNobody);
    std::erase_if(section->Children, [](auto& shelf) { return shelf->Children.empty(); });
  }
  EachElement(shop.Children, [&](Element& element) {
    if (auto* offer = dynamic_cast<Offer*>(&element)) {
      offer->Bought = isBought(offer->UID);
      shop.newOfferAdded |= !offer->Bought && std::ranges::count(player.offers, offer->UID) == 0;
    } else if (auto* item = dynamic_cast<ShopItem*>(&element)) {
      NameMonster(player, *item);
      item->Bought = isBought(item->UID);
      shop.newDailyRotation |= !item->Bought && item->Price == 0;  // today's gift
    }
  });
  return shop;
}

void RememberOffers(LocalPlayer& player, const Shop& shop) {
  player.offers.clear();
  EachElement(shop.Children, [&](const Element& element) {
    if (auto* offer = dynamic_cast<const Offer*>(&element)) player.offers.push_back(offer->UID);
  });
}

namespace {
/// Finds what the player wants to buy. Empty if this shop doesn't sell it.
std::optional<ForSale> Find(const Shop& shop, const Json& wanted) {
  std::string uid = wanted["UID"].AsText(), fixedId = wanted["Fixed_ItemID"].AsText();
  std::optional<ForSale> sale;
  EachElement(shop.Children, [&](const Element& element) {
    std::optional<ForSale> each = SaleOf(element);
    if (each && (each->isFixed ? each->goods[0].ItemId == fixedId : WithoutMonster(each->uid) == WithoutMonster(uid)))
      sale = each;
  });
  if (!sale || sale->isFixed) return sale;
  sale->uid = WithoutMonster(uid);
  if (sale->goods[0].CustomData.contains("monsterUID"))
    sale->goods[0].CustomData["monsterUID"] = uid.substr(std::min(uid.size(), sale->uid.size() + 1));
  return sale;
}

bool MayHave(const LocalPlayer& player, const ForSale& sale) {
  if (std::ranges::count(player.bought, sale.uid) > 0) return false;
  return std::ranges::all_of(sale.goods, [&](const OfferItem& good) {
    auto monster = good.CustomData.find("monsterUID");
    if (good.ItemType != "EXP") return !IsOwnedOnce(player, good);
    return monster != good.CustomData.end() &&
           std::ranges::count(player.inventory, monster->second, &ItemInstanceData::ItemInstanceId) > 0;
  });
}

/// False if the player can't pay. Then nothing has changed.
bool Pay(const LocalBackend& backend, LocalPlayer& player, const ForSale& sale, PurchaseResultData& result) {
  if (sale.currency != PlayfabKeys::CURRENCY_NAME_REAL_MONEY) {
    if (!player.Charge(sale.currency, sale.price)) return false;
    result.currencySpent[sale.currency] = sale.price;
    return true;
  }
  auto paysIt = [&](const ItemInstanceData& owned) {
    auto ticket = std::ranges::find(backend.title.catalog, owned.ItemId, &ItemDefinition::ItemId);
    return owned.ItemClass == "Ticket" && ticket != backend.title.catalog.end() &&
           int(ticket->VirtualCurrencyPrices.at(PlayfabKeys::CURRENCY_NAME_REAL_MONEY)) == sale.price;
  };
  auto ticket = std::ranges::find_if(player.inventory, paysIt);
  if (ticket == player.inventory.end()) return false;
  result.revokedItems.push_back(*ticket);
  player.inventory.erase(ticket);
  return true;
}

void GiveCandy(const LocalBackend& backend, LocalPlayer& player, const OfferItem& good, PurchaseResultData& result) {
  const BundleDef* bundle = backend.title.tables->BundleDefs[std::atoi(good.ItemId.c_str() + std::string("Bundle_").size())];
  if (!bundle) throw std::runtime_error("there is no " + good.ItemId);
  std::map<std::string, int> owned;
  if (std::string text = player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, owned).ThrowIfAny();
  owned[good.CustomData.at("monsterUID")] += bundle->candiesReward;
  player.SetReadOnlyData(PlayfabKeys::EXP_MAP, WriteJson(owned).Text());
  result.experienceGained[good.CustomData.at("monsterRaceId")] += bundle->candiesReward;
}
}  // namespace

std::optional<PurchaseResultData> SellTo(LocalBackend& backend, LocalPlayer& player, const std::string& wanted,
                                         const Shop& shown) {
  PurchaseResultData result;
  Json request = ParseJson(wanted).json;
  std::optional<ForSale> sale = Find(ShopFor(player), request), seen = Find(shown, request);
  bool isRepriced = sale && seen && (sale->price != seen->price || sale->currency != seen->currency);
  LocalPlayer buyer = player;  // the mall's file may name what doesn't exist; then the player keeps the money
  if (!sale || isRepriced || !MayHave(player, *sale) || !Pay(backend, buyer, *sale, result)) return std::nullopt;
  for (const OfferItem& good : sale->goods)
    if (good.ItemType == "EXP")
      GiveCandy(backend, buyer, good, result);
    else
      for (int i = 0; i < std::max(1, good.Quantity); i++) result.grantedItems.push_back(backend.Grant(buyer, good.ItemId));
  if (!sale->isFixed) buyer.bought.push_back(sale->uid);
  player = std::move(buyer);
  backend.players.Save(player);
  return result;
}
