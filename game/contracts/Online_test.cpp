#include "engine/testing/Testing.h"
#include "game/contracts/OnlineServiceFactory.h"

TEST(LastSeasonsFameList, KeepsTheTwoNewestSeasons) {
  LastSeasonsFameList list;
  auto after = [&](std::string_view json, int season, int fame) {
    list.Deserialize(json);
    list.AddEntry(season, fame);
    return list.Serialize();
  };
  std::string full = R"([{"seasonId":6,"fame":90},{"seasonId":5,"fame":80}])";
  EXPECT_EQ(after(full, 7, 100), R"([{"seasonId":7,"fame":100},{"seasonId":6,"fame":90}])");
  EXPECT_EQ(after(full, 4, 70), full);
  EXPECT_EQ(after(full, 6, 95), R"([{"seasonId":6,"fame":95},{"seasonId":5,"fame":80}])");
  EXPECT_EQ(list.GetFameForSeason(5), 80);
  EXPECT_EQ(list.GetFameForSeason(4), 0);

  ExpectLog("Error deserializing LastSeasonsfameList: ");
  list.Deserialize("{half");
  EXPECT_EQ(list.GetFameForSeason(5), 80) << "what can't be read changes nothing";
}

TEST(ItemDefinition, PricesAndBundles) {
  ItemDefinition item;
  EXPECT_TRUE(item.IsFree());
  item.VirtualCurrencyPrices = {{"RS", 50}, {"GC", 0}};
  EXPECT_TRUE(item.IsFree());
  item.VirtualCurrencyPrices["RM"] = 199;
  EXPECT_FALSE(item.IsFree());
  EXPECT_EQ(item.GetBundledCurrency("GS"), 0u);
  item.Bundle.emplace().BundledVirtualCurrencies["GS"] = 80;
  EXPECT_EQ(item.GetBundledCurrency("GS"), 80u);
}
