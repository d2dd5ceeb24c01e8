#include "localworld/social/LocalShop.h"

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

/// Everything that the mall sells is in the catalog, and an offer saves as much as it says.
TEST(MallFile, IsHonest) {
  TestWorld world;
  const std::vector<ItemDefinition>& catalog = world->backend.title.catalog;
  std::map<std::string, float> cents;  // what each thing costs if it is bought alone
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

namespace {
struct LocalShopTest : testing::Test {
  TestWorld world;
  LocalPlayer& player = Newcomer();

  ~LocalShopTest() override { Clock().Reset(); }
  LocalPlayer& Newcomer() {
    Clock().Set(monday);
    LocalPlayer& made = world->backend.players.Create();
    made.created = monday;
    made.currencies = {{"GC", 5000}, {"GS", 500}};
    for (const char* monster : {"Monster_1", "Monster_4"}) world->backend.Grant(made, monster);
    return made;
  }
  std::optional<PurchaseResultData> Buy(const std::string& key, const std::string& id) {
    return SellTo(world->backend, player, Json::Object({{key, id}}).Text());
  }
  /// The UID of one of today's entries. Empty if the item isn't sold.
  std::string Uid(const std::string& itemId) {
    Shop shop = ShopFor(player);
    for (auto& sold : shop.Children.at(1)->Children.at(0)->Children)
      if (auto& item = static_cast<const ShopItem&>(*sold); item.ItemId == itemId) return item.UID;
    return "";
  }
};
}  // namespace

TEST_F(LocalShopTest, TellsOfEachOfferOnce) {
  for (int week : {0, 1}) {
    Clock().Set(monday + TimeSpan::Days(7 * week));
    EXPECT_TRUE(ShopFor(player).newOfferAdded);
    RememberOffers(player, ShopFor(player));
    EXPECT_FALSE(ShopFor(player).newOfferAdded);
  }
}

TEST_F(LocalShopTest, SellsByItsRules) {
  EXPECT_TRUE(ShopFor(player).newDailyRotation);
  std::string gift = Uid("Chest_34");
  EXPECT_TRUE(Buy("UID", gift));
  EXPECT_FALSE(Buy("UID", gift)) << "once a day";
  EXPECT_FALSE(ShopFor(player).newDailyRotation);
  EXPECT_TRUE(Buy("Fixed_ItemID", "Chest_30"));
  EXPECT_TRUE(Buy("Fixed_ItemID", "Chest_30")) << "again and again";
  EXPECT_EQ(player.currencies["GS"], 500 - 60 - 60);

  std::vector<ItemInstanceData> before = player.inventory;
  std::map<std::string, int> balance = player.currencies;
  EXPECT_FALSE(Buy("Fixed_ItemID", "Chest_33")) << "900 gems";
  EXPECT_FALSE(Buy("UID", "mall_starter_pack")) << "without a ticket";
  EXPECT_FALSE(Buy("Fixed_ItemID", "Bundle_9")) << "only the phone's store sells gems";
  EXPECT_FALSE(Buy("UID", "Chest_33")) << "as if it were sold once";
  EXPECT_FALSE(SellTo(world->backend, player, "[1"));
  Shop shown = ShopFor(player);  // its chests are in the third section
  for (auto& chest : shown.Children.at(2)->Children.at(1)->Children) static_cast<ShopItem&>(*chest).Price--;
  EXPECT_FALSE(SellTo(world->backend, player, R"({"Fixed_ItemID": "Chest_30"})", shown)) << "the player saw another price";
  std::vector<ItemDefinition> catalog = world->backend.title.catalog;
  std::erase_if(world->backend.title.catalog, [](auto& item) { return item.ItemId == "Chest_30"; });
  EXPECT_THROW(Buy("Fixed_ItemID", "Chest_30"), std::runtime_error) << "the mall's file names what doesn't exist";
  world->backend.title.catalog = catalog;
  EXPECT_EQ(player.inventory.size(), before.size());
  EXPECT_EQ(player.currencies, balance);

  world->backend.Grant(player, "Ticket_499");
  std::optional<PurchaseResultData> pack = Buy("UID", "mall_starter_pack");
  ASSERT_TRUE(pack);
  EXPECT_EQ(pack->revokedItems.at(0).ItemId, "Ticket_499");
  EXPECT_EQ(std::ranges::count(player.inventory, "Ticket_499", &ItemInstanceData::ItemId), 0);

  std::string egg = Uid("Egg_6").empty() ? Uid("Bundle_4") : Uid("Egg_6");
  Clock().Set(monday + TimeSpan::Days(1));
  EXPECT_FALSE(Buy("UID", egg)) << "yesterday's";
  EXPECT_TRUE(Buy("UID", Uid("Chest_34"))) << "there is a gift every day";
}

/// Unless it has evolved: then the client offers it again.
TEST_F(LocalShopTest, SellsNoMonsterTwice) {
  std::set<std::string> owned;
  for (int day = 0; day < 14; day++) {
    Clock().Set(monday + TimeSpan::Days(day));
    player.currencies["GC"] = 5000;
    for (const char* monster : {"Monster_22", "Monster_43", "Monster_36"})
      if (std::string uid = Uid(monster); !uid.empty())
        EXPECT_EQ(Buy("UID", uid).has_value(), owned.insert(monster).second) << monster << " on day " << day;
    if (day != 7) continue;
    ASSERT_EQ(owned.erase("Monster_22"), 1u);
    for (ItemInstanceData& item : player.inventory)
      if (item.ItemId == "Monster_22") item.CustomData["MonsterRaceID"] = "23";
  }
  EXPECT_TRUE(owned.contains("Monster_22"));
}

TEST_F(LocalShopTest, FeedsTheMonsterThatWasNamed) {
  std::string candy, own;
  for (int day = 0; candy.empty(); day++) {
    Clock().Set(monday + TimeSpan::Days(day));
    candy = Uid("Bundle_2");
  }
  own = candy.substr(candy.find(':') + 1);
  std::string entry = candy.substr(0, candy.find(':') + 1);
  EXPECT_FALSE(Buy("UID", entry + "somebody else's"));
  EXPECT_FALSE(Buy("UID", entry));
  world->backend.Grant(player, "Monster_7");  // so that another monster could become "the second of the team"
  EXPECT_TRUE(Buy("UID", candy));
  EXPECT_NE(player.ReadOnlyData("Candy").find(own), std::string::npos);
  EXPECT_FALSE(Buy("UID", entry + player.inventory[0].ItemInstanceId)) << "sold once, whoever eats it";
}
