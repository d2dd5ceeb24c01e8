#include "engine/testing/Testing.h"
#include "game/records/shop/ShopFile.h"
#include "localworld/TestWorld.h"

namespace {
const DateTime monday = *DateTime::Parse("2026-12-21T09:00:00Z");

std::vector<std::string> Goods(const Shop& shop, size_t section, size_t shelf) {
  std::vector<std::string> ids;
  for (auto& sold : shop.Children.at(section)->Children.at(shelf)->Children)
    ids.push_back(static_cast<const ShopItem&>(*sold).ItemId);
  return ids;
}
}  // namespace

TEST(MallFile, ReplacesGoodsInTurn) {
  std::string text = R"({"Children":[{"Name":"today","Children":[
    {"$type":"Container","Every":"day","Always":1,"Shows":3,"Children":[
      {"$type":"SmallItem","ItemId":"gift","Price":0},{"$type":"SmallItem","ItemId":"a","Price":1},
      {"$type":"SmallItem","ItemId":"b","Price":1},{"$type":"SmallItem","ItemId":"c","Price":1}]},
    {"$type":"Container","Children":[{"$type":"SmallItem","ItemId":"welcome","Price":1,"FirstDays":7}]}]}]})";
  Shop first = ReadShopFile(text, monday, monday), next = ReadShopFile(text, monday + TimeSpan::Days(1), monday);
  EXPECT_EQ(Goods(first, 0, 0).size(), 3u);
  EXPECT_EQ(Goods(first, 0, 0)[0], "gift");
  EXPECT_NE(Goods(first, 0, 0), Goods(next, 0, 0));
  auto gift = [](const Shop& shop) { return static_cast<const ShopItem&>(*shop.Children[0]->Children[0]->Children[0]); };
  EXPECT_NE(gift(first).UID, gift(next).UID) << "there is a new one every day";
  EXPECT_EQ(gift(first).EndDate, *DateTime::Parse("2026-12-22T00:00:00Z"));
  EXPECT_EQ(Goods(first, 0, 1), std::vector<std::string>{"welcome"});
  EXPECT_EQ(ReadShopFile(text, monday + TimeSpan::Days(7), monday).Children[0]->Children.size(), 1u) << "its shelf has gone";
}

/// What the local world sells is in the catalog, and an offer is worth what it says.
TEST(MallFile, IsHonest) {
  TestWorld world;
  const std::vector<ItemDefinition>& catalog = world->backend.title.catalog;
  std::map<std::string, float> cents;  // what each costs alone
  constexpr float centsForAGem = 999.f / 550;
  for (int day = 0; day < 14; day++) {
    Shop shop = ReadShopFile(ReadFile("localworld/title/Mall.json"), monday + TimeSpan::Days(day), monday);
    std::vector<const Offer*> offers;
    for (auto& section : shop.Children)
      for (auto& shelf : section->Children)
        for (auto& sold : shelf->Children)
          if (auto* offer = dynamic_cast<const Offer*>(sold.get())) {
            offers.push_back(offer);
          } else {
            auto& item = static_cast<const ShopItem&>(*sold);
            EXPECT_EQ(std::ranges::count(catalog, item.ItemId, &ItemDefinition::ItemId), 1) << item.ItemId;
            if (item.ItemType.ends_with("_FIXED"))
              cents[item.ItemId] = item.Currency == "RM" ? item.Price : item.Price * centsForAGem;
          }
    for (const Offer* offer : offers) {
      float worth = 0;
      for (const OfferItem& part : offer->Items) worth += cents[part.ItemId] * float(std::max(1, part.Quantity));
      EXPECT_GE(worth, offer->Price * offer->ValueMultiplier) << offer->Name;
    }
  }
}
