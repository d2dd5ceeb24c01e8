#include "localworld/chests/LocalChests.h"

#include <set>

#include "engine/base/Random.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/contracts/OnlinePurchases.h"
#include "game/records/TextCodec.h"
#include "game/records/player/Serializers.h"
#include "localworld/TestWorld.h"
#include "localworld/functions/Functions.h"

namespace {
using enum OpenChestResultCode;

struct LocalChestsTest : testing::Test {
  TestWorld world;
  LocalBackend& backend = world->backend;
  LocalPlayer& player = backend.players.Create();
  int& gems = player.currencies["GS"];

  LocalChestsTest() {
    Clock().Set(*DateTime::Parse("2026-05-01T12:00:00Z"));
    backend.Grant(player, "Monster_1");
    backend.Grant(player, "Monster_4");
  }
  ~LocalChestsTest() override { Clock().Reset(); }

  Json Call(ServerFunction function, const Json& argument = {}) {
    FunctionCall call{backend, player, argument};
    return CallOnce(function, call);
  }
  OpenChestResult Use(const std::string& id, const char* action, bool accelerate = false) {
    OpenChestResult result;
    ReadJson(Call(UseContainer, WriteJson(UseContainerRequest{id, accelerate, action})), result).ThrowIfAny();
    return result;
  }
  std::string Give(const std::string& itemId) { return backend.Grant(player, itemId).ItemInstanceId; }
  size_t Count(const std::string& itemClass) {
    return size_t(std::ranges::count(player.inventory, itemClass, &ItemInstanceData::ItemClass));
  }
};
}  // namespace

TEST_F(LocalChestsTest, OneBattleChestOpensAfterTheOther) {
  player.statistics[FAME_KEY] = 3000;  // with so much fame, battle chests take two hours
  std::string first = GrantChest(backend, player, ChestType::Battle)->ItemInstanceId;
  std::string second = GrantChest(backend, player, ChestType::Battle)->ItemInstanceId;
  EXPECT_TRUE(GrantChest(backend, player, ChestType::Battle));
  EXPECT_FALSE(GrantChest(backend, player, ChestType::Battle)) << "all places are taken";

  EXPECT_EQ(Use(first, "open").resultCode, STILL_LOCKED);
  EXPECT_EQ(Use(first, "unlock").resultCode, NOW_UNLOCKING);
  EXPECT_EQ(Use(first, "unlock").resultCode, NOW_UNLOCKING) << "asked again after a lost answer";
  EXPECT_EQ(Use(second, "unlock").resultCode, OTHER_CHEST_UNLOCKING);
  Clock().Advance(TimeSpan::Minutes(119));
  EXPECT_EQ(Use(first, "open").resultCode, STILL_LOCKED);
  Clock().Advance(TimeSpan::Minutes(1));
  EXPECT_EQ(Use(second, "unlock").resultCode, NOW_UNLOCKING);
  EXPECT_EQ(Use(first, "open").resultCode, OPENED);
  EXPECT_EQ(Count("Chest"), 2u);
}

TEST_F(LocalChestsTest, GemsFinishAChestOnceAndWhatItHoldsIsThePlayers) {
  std::string chest = Give("Chest_17");
  Use(chest, "unlock");
  Clock().Advance(TimeSpan::Minutes(30));
  gems = 8;  // one too few: an hour and a half costs nine
  EXPECT_EQ(Use(chest, "open", true).resultCode, STILL_LOCKED);
  EXPECT_EQ(gems, 8);
  gems = 20;
  OpenChestResult opened = Use(chest, "open", true);
  OpenChestResult again = Use(chest, "open", true);  // as a client does whose answer was lost
  EXPECT_EQ(opened.GemsPaid, 9);
  EXPECT_EQ(again.Gold, opened.Gold);
  EXPECT_EQ(gems, 20 - 9 + opened.Gems);
  EXPECT_GE(opened.Gold, 165);
  EXPECT_EQ(player.currencies["GC"], opened.Gold);
  std::map<std::string, int> candy;
  ReadJson(player.ReadOnlyData(PlayfabKeys::EXP_MAP), candy).ThrowIfAny();
  EXPECT_EQ(candy, opened.Candy);
  EXPECT_EQ(Count("Garment"), opened.Clothes.size());
}

TEST_F(LocalChestsTest, HalfOfTheCandyIsForTheTeamsFirst) {
  for (int i = 0; i < 5; i++) Give("Monster_7");
  std::string star = player.inventory.back().ItemInstanceId, left = player.inventory[4].ItemInstanceId;
  MonsterTeamData team;
  team.monsterEntries.emplace_back().MonsterUID = star;
  player.SetData(PlayfabKeys::TEAMS, WriteJson(std::vector{team}).Text());
  for (int i = 0; i < 20; i++) {
    std::map<std::string, int> candy = *Use(Give("Chest_30"), "open").Candy;
    int all = 0;
    for (auto& [monster, amount] : candy) all += amount;
    EXPECT_EQ(candy.size(), 3u);
    EXPECT_EQ(candy[star], (all + 1) / 2);
    EXPECT_FALSE(candy.contains(left)) << "it isn't in the team";
  }
}

TEST_F(LocalChestsTest, WhoCannotGrowAnyMoreLeavesItsCandyToOthers) {
  std::map<std::string, int> candy;
  for (const ItemInstanceData& monster : player.inventory) candy[monster.ItemInstanceId] = 1000;
  std::string last = Give("Monster_7");
  player.SetReadOnlyData(PlayfabKeys::EXP_MAP, WriteJson(candy).Text());
  std::map<std::string, int> given = *Use(Give("Chest_30"), "open").Candy;
  EXPECT_EQ(given.size(), 1u);
  EXPECT_GT(given[last], 0);
}

/// The guide has promised both to the player.
TEST_F(LocalChestsTest, LessonsBringAStoneAndAHat) {
  auto open = [&](const char* chest) {
    std::string id = Give(chest);
    Use(id, "unlock");
    Clock().Advance(TimeSpan::Minutes(1));
    return Use(id, "open");
  };
  EXPECT_EQ(open("Chest_4").RainbowStones, 1);
  EXPECT_EQ(open("Chest_5").Clothes.at(0).ItemId, "f_cap_red");
  EXPECT_NE(open("Chest_5").Clothes.at(0).ItemId, "f_cap_red") << "nobody gets a hat twice";
}

TEST_F(LocalChestsTest, NewFacesHatchBeforeKnownOnes) {
  std::set<std::string> hatched;
  for (int i = 0; i < 3; i++) hatched.insert(Hatch(backend, player, EggTag::EPIC).ItemId);
  EXPECT_EQ(hatched.size(), 3u) << "there are three that are so rare";
}

TEST_F(LocalChestsTest, NobodyOpensWhatIsNotTheirs) {
  for (const char* id : {"", "nothing", player.inventory[0].ItemInstanceId.c_str()}) EXPECT_FALSE(Use(id, "open", true).success);
  EXPECT_EQ(Count("Monster"), 2u);
}

TEST_F(LocalChestsTest, EggsHatchInTheirOrder) {
  std::string first = Give("Egg_8"), second = Give("Egg_5");
  EXPECT_EQ(Use(first, "unlock").resultCode, NOW_UNLOCKING);
  Clock().Advance(TimeSpan::Days(1));
  EXPECT_EQ(Use(second, "unlock").resultCode, OTHER_CHEST_UNLOCKING) << "the first one waits to be opened";
  OpenEggResult hatched;
  ReadJson(Call(UseContainer, WriteJson(UseContainerRequest{first, false, "open"})), hatched).ThrowIfAny();
  EXPECT_EQ(hatched.nextEgg, second);
  EXPECT_EQ(player.inventory.back().ItemInstanceId, hatched.Monster->ItemInstanceId);
  Clock().Advance(TimeSpan::Hours(1));
  EXPECT_EQ(Use(second, "open").resultCode, OPENED);
}

TEST_F(LocalChestsTest, TheDailyChestComesWithTimeAndOpensWithKnockOuts) {
  auto request = [&] {
    RequestDailychestResult result;
    ReadJson(Call(RequestDailyChest), result).ThrowIfAny();
    return result.data;
  };
  std::vector<ItemInstanceData> chests = request();
  ASSERT_EQ(chests.size(), 1u);
  EXPECT_EQ(request().size(), 1u) << "the same, for an answer that was lost";
  EXPECT_EQ(Use(chests[0].ItemInstanceId, "open").resultCode, STILL_LOCKED);
  player.statistics[DAILY_KILLS_COUNTER_KEY] = 25;
  EXPECT_EQ(Use(chests[0].ItemInstanceId, "open").resultCode, OPENED);
  EXPECT_EQ(player.statistics[DAILY_KILLS_COUNTER_KEY], 0);
  EXPECT_TRUE(request().empty());
  Clock().Advance(TimeSpan::Hours(12));
  EXPECT_EQ(request().size(), 1u);
  Clock().Advance(TimeSpan::Hours(24));
  EXPECT_EQ(request().size(), 2u);
  Clock().Advance(TimeSpan::Hours(24));
  EXPECT_EQ(request().size(), 2u);
}

TEST_F(LocalChestsTest, AdvertisementsPayForOneChestEach) {
  auto queue = [&] {
    std::string text = Call(GetUpdatedAdChestQueue)["CompressedAdChestPeriodicQueueData"].AsText();
    return AdChestPeriodicQueueDataJSONSerializer::Deserialize(*Decompress(text)).Entries.size();
  };
  EXPECT_EQ(queue(), 1u);
  Clock().Advance(TimeSpan::Days(1));
  EXPECT_EQ(queue(), 3u);
  Json claim = Json::Object({{"Claim", "a"}});
  EXPECT_EQ(Call(GetAdReward, claim), Call(GetAdReward, claim));
  EXPECT_EQ(queue(), 2u);
  player.statistics[FAME_KEY] = 3000;  // from now on the client promises the contents of a better arena
  for (int i = 0; i < 2; i++) EXPECT_GE(Call(GetAdReward)["Gold"].AsWhole(), 99);
  EXPECT_THROW(Call(GetAdReward), NoEntries);
}

TEST_F(LocalChestsTest, ASeasonEndsWithAChestAndAMessage) {
  player.statistics[FAME_KEY] = 650;
  auto before = std::ranges::count_if(backend.players.Bots(), [](auto& bot) { return bot.second.statistics.at(FAME_KEY) > 650; });
  backend.seasons.End();
  std::vector<PlayerInboxMessage> inbox;
  ReadJson(player.data["MessageInbox"].Value, inbox).ThrowIfAny();
  ASSERT_EQ(inbox.size(), 1u);
  SeasonEndRewardMessage message;
  ReadJson(inbox[0].Data, message).ThrowIfAny();
  EXPECT_EQ(message.ItemInstanceID, player.inventory.back().ItemInstanceId);
  EXPECT_EQ(player.inventory.back().ItemId, "Chest_43");
  EXPECT_EQ(std::tuple(message.PreviousFame, message.CovertedFame, message.PositionInRank),
            std::tuple(650, 400, int(before) + 1));
  EXPECT_EQ(player.statistics[FAME_KEY], 400);
  EXPECT_EQ(ParseJson(backend.title.data["SeasonsData"]).json["SeasonId"], Json(2));
  EXPECT_EQ(Use(message.ItemInstanceID, "open").resultCode, OPENED);
}
