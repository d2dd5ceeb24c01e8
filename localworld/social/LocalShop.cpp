// The monster mall: what title/Mall.json says, sold by these rules. Whoever lies about any of it gets nothing.
#include <algorithm>

#include "game/contracts/ISocialClientService.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/records/shop/ShopFile.h"
#include "localworld/social/LocalSocialServer.h"

namespace {
/// An entry or a whole offer, as it is paid and handed out.
struct ForSale {
  std::string uid, currency;
  int price = 0;
  bool isFixed = false;  // can be bought again and again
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

std::vector<std::string> RacesOf(const LocalPlayer& player) {
  std::vector<std::string> races;
  for (const ItemInstanceData& item : player.inventory)
    if (item.ItemClass == "Monster") races.push_back(item.ItemId.substr(std::string("Monster_").size()));
  return races;
}

/// The mall as this player may see it now.
Shop ShopFor(const LocalPlayer& player) {
  Shop shop = ReadShopFile(ReadFile("localworld/title/Mall.json"), Clock().Now(), player.created);
  std::vector<std::string> races = RacesOf(player);
  auto isBought = [&](const std::string& uid) { return std::ranges::count(player.bought, uid) > 0; };
  EachElement(shop.Children, [&](Element& element) {
    if (auto* offer = dynamic_cast<Offer*>(&element)) offer->Bought = isBought(offer->UID);
    auto* item = dynamic_cast<ShopItem*>(&element);
    if (!item) return;
    item->Bought = isBought(item->UID);
    if (auto race = item->CustomData.find("monsterRaceId"); race != item->CustomData.end() && !races.empty())
      race->second = races[size_t(race->second.back() - '1') % races.size()];  // "team 2"
  });
  return shop;
}

/// False, and nothing changed, when the player can't.
bool Pay(const LocalBackend& backend, LocalPlayer& player, const ForSale& sale, PurchaseResultData& result) {
  if (sale.currency != "RM") {
    if (player.currencies[sale.currency] < sale.price) return false;
    player.currencies[sale.currency] -= sale.price;
    result.currencySpent[sale.currency] = sale.price;
    return true;
  }
  auto paysIt = [&](const ItemInstanceData& owned) {
    auto ticket = std::ranges::find(backend.title.catalog, owned.ItemId, &ItemDefinition::ItemId);
    return owned.ItemClass == "Ticket" && ticket != backend.title.catalog.end() &&
           int(ticket->VirtualCurrencyPrices.at("RM")) == sale.price;
  };
  auto ticket = std::ranges::find_if(player.inventory, paysIt);
  if (ticket == player.inventory.end()) return false;
  result.revokedItems.push_back(*ticket);
  player.inventory.erase(ticket);
  return true;
}

void GiveCandy(const LocalBackend& backend, LocalPlayer& player, const OfferItem& good, PurchaseResultData& result) {
  std::string race = good.CustomData.at("monsterRaceId");
  const BundleDef* bundle = backend.title.tables->BundleDefs[std::atoi(good.ItemId.c_str() + std::string("Bundle_").size())];
  auto monster = std::ranges::find(player.inventory, "Monster_" + race, &ItemInstanceData::ItemId);
  if (!bundle || monster == player.inventory.end()) throw std::runtime_error("nobody eats " + good.ItemId);
  std::map<std::string, int> owned;
  if (std::string text = player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, owned).ThrowIfAny();
  owned[monster->ItemInstanceId] += bundle->candiesReward;
  player.SetReadOnlyData(PlayfabKeys::EXP_MAP, WriteJson(owned).Text());
  result.experienceGained[race] += bundle->candiesReward;
}
}  // namespace

SocialServer::ShopResponse LocalSocialServer::GetShop(const LocalPlayer& player) {
  SocialServer::ShopResponse answer;
  answer.success = true;
  answer.Shop = WriteJson(ShopFor(player), ShopSerializerSettings()).Text();
  return answer;
}

SocialServer::PurchaseShopItemResponse LocalSocialServer::Purchase(LocalPlayer& player, const std::string& customData) {
  SocialServer::PurchaseShopItemResponse answer;
  PurchaseResultData result;
  Json wanted = ParseJson(customData).json;
  std::optional<ForSale> sale;
  Shop shop = ShopFor(player);
  EachElement(shop.Children, [&](const Element& element) {
    std::optional<ForSale> each = SaleOf(element);
    if (each && wanted[each->isFixed ? "Fixed_ItemID" : "UID"] == Json(each->isFixed ? each->goods[0].ItemId : each->uid))
      sale = each;
  });
  bool isLeft = sale && (sale->isFixed || !std::ranges::count(player.bought, sale->uid));
  if (isLeft && Pay(m_backend, player, *sale, result)) {
    for (const OfferItem& good : sale->goods)
      if (good.ItemType == "EXP")
        GiveCandy(m_backend, player, good, result);
      else
        for (int i = 0; i < std::max(1, good.Quantity); i++) result.grantedItems.push_back(m_backend.Grant(player, good.ItemId));
    if (!sale->isFixed) player.bought.push_back(sale->uid);
    m_backend.players.Save(player);
    answer.success = true;
  }
  answer.purchaseResultData = WriteJson(result).Text();
  return answer;
}
