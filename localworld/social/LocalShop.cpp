#include <algorithm>

#include "game/contracts/ISocialClientService.h"
#include "localworld/social/LocalSocialServer.h"

namespace {
/// The sections of the mall, and the class of the catalog's items in each.
constexpr std::pair<const char*, const char*> s_sections[] = {{"ChestsTabLabel", "Chest"}, {"SkinsTabLabel", "MonsterSkin"}};

struct LocalPrice {
  std::string currency;
  int amount = 0;
};
/// In gems, else in gold; none when it isn't for sale.
std::optional<LocalPrice> PriceOf(const ItemDefinition& item) {
  for (const char* currency : {"GS", "GC"})
    if (auto price = item.VirtualCurrencyPrices.find(currency); price != item.VirtualCurrencyPrices.end() && price->second > 0)
      return LocalPrice{currency, int(price->second)};
  return {};
}

std::shared_ptr<Element> ForSale(const ItemDefinition& item, const LocalPrice& price) {
  auto sold = std::make_shared<SmallItem>();
  sold->Name = item.DisplayName;
  sold->UID = sold->ItemId = item.ItemId;
  sold->ItemType = item.ItemClass;
  sold->CustomData = {{"UID", sold->UID}};
  sold->Currency = price.currency;
  sold->Price = sold->StandardPrice = float(price.amount);
  return sold;
}
}  // namespace

SocialServer::ShopResponse LocalSocialServer::GetShop() {
  Shop shop;
  for (auto& [name, itemClass] : s_sections) {
    auto shelf = std::make_shared<Container>();
    shelf->Name = name;
    shelf->Rows = 2;
    for (const ItemDefinition& item : m_backend.title.catalog)
      if (std::optional<LocalPrice> price = PriceOf(item); price && item.ItemClass == itemClass)
        shelf->Children.push_back(ForSale(item, *price));
    auto section = std::make_shared<Element>();
    section->Name = name;
    section->Children.push_back(shelf);
    shop.Children.push_back(section);
  }
  SocialServer::ShopResponse answer;
  answer.success = true;
  answer.Shop = WriteJson(shop, ShopSerializerSettings()).Text();
  return answer;
}

SocialServer::PurchaseShopItemResponse LocalSocialServer::Purchase(LocalPlayer& player, const std::string& customData) {
  SocialServer::PurchaseShopItemResponse answer;
  PurchaseResultData result;
  Json wanted = ParseJson(customData).json;
  std::string id = wanted[wanted.Has("Fixed_ItemID") ? "Fixed_ItemID" : "UID"].AsText();
  auto item = std::ranges::find(m_backend.title.catalog, id, &ItemDefinition::ItemId);
  std::optional<LocalPrice> price = item == m_backend.title.catalog.end() ? std::nullopt : PriceOf(*item);
  if (price && player.currencies[price->currency] >= price->amount) {
    player.currencies[price->currency] -= price->amount;
    result.currencySpent[price->currency] = price->amount;
    result.grantedItems.push_back(m_backend.Grant(player, id));
    m_backend.players.Save(player);
    answer.success = true;
  }
  answer.purchaseResultData = WriteJson(result).Text();
  return answer;
}
