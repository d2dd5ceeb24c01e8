#include "game/data/UserData.h"

#include "engine/testing/Testing.h"
#include "game/data/TestGameData.h"

namespace {
struct ContainersTest : testing::Test {
  DateTime now = *DateTime::Parse("2024-10-27T00:59:30Z");  // half a minute before clocks go back by an hour
  ContainersTest() { Clock().Set(now); }
  ~ContainersTest() override { Clock().Reset(); }

  template <class C, class Def> C Started(int unlockSeconds, TimeSpan ago) {
    Def def;
    def.unlockTimeInSeconds = unlockSeconds;
    C container;
    container.ItemInstanceId = "x";
    if constexpr (std::is_same_v<C, ChestData>)
      container.ChestDef = std::make_shared<Def>(def);
    else
      container.EggDef = std::make_shared<Def>(def);
    container.StartUnlockingTimestamp = now - ago;
    return container;
  }
};
}  // namespace

TEST_F(ContainersTest, TimersAndPrices) {
  struct Case {
    int minutesLeft;
    ContainerState chest, egg;
    int price;
  };
  using enum ContainerState;
  for (auto [left, chestState, eggState, price] : {Case{61, Unlocking, Unlocking, 7},
                                                   {60, Unlocking, Unlocking, 6},
                                                   {1, Unlocking, Unlocking, 1},
                                                   {0, Unlocked, Unlocking, 1},
                                                   {-5, Unlocked, Unlocked, 1},
                                                   {-43200, Unlocked, Unlocked, 1}}) {
    auto chest = Started<ChestData, ChestDef>(7200, TimeSpan::Minutes(120 - left));
    auto egg = Started<EggData, EggDef>(7200, TimeSpan::Minutes(120 - left));
    EXPECT_EQ(chest.GetCurrentState(), chestState) << left;
    EXPECT_EQ(egg.GetCurrentState(), eggState) << left;
    EXPECT_EQ(chest.CalculateAcceleratePrice(), price) << left;
    EXPECT_EQ(egg.CalculateAcceleratePrice(), price) << left;
    chest.StartUnlockingTimestamp = chest.StartUnlockingTimestamp.ToLocal();
    EXPECT_EQ(chest.GetTimeLeftToGetAnotherChest(), TimeSpan::Minutes(left)) << "a moment, whatever the wall clock shows";
  }
  auto chest = Started<ChestData, ChestDef>(7200, {});
  chest.StartUnlockingTimestamp = DateTime::max;
  EXPECT_EQ(chest.GetCurrentState(), Locked);
  EXPECT_GT(chest.CalculateAcceleratePrice(), 1'000'000);
}

TEST_F(ContainersTest, EmptySlotsAnswerToo) {
  EXPECT_EQ(ChestData::Null()->GetCurrentState(), ContainerState::Empty);
  EXPECT_EQ(EggData::Null()->GetCurrentState(), ContainerState::Empty);
  EXPECT_EQ(EggData::Null()->CalculateAcceleratePrice() + ChestData::Null()->CalculateAcceleratePrice(), 0);
  EXPECT_EQ(ChestData::Null()->GetTimeLeftToGetAnotherChest(), TimeSpan::Max());
}

TEST_F(ContainersTest, AReadyEggComesBeforeOneThatHatches) {
  UserData player;
  auto add = [&](const char* id, int minutesAgo) {
    player.Eggs.push_back(std::make_shared<EggData>(Started<EggData, EggDef>(3600, TimeSpan::Minutes(minutesAgo))));
    player.Eggs.back()->ItemInstanceId = id;
    player.SetEggUnlocking();
    return *player.EggUnlocking;
  };
  EXPECT_EQ(add("first", 10), (EggUnlockingData{"first", false}));
  EXPECT_EQ(add("second", 20), (EggUnlockingData{"first", false}));
  EXPECT_EQ(add("ready", 60), (EggUnlockingData{"ready", true}));
  EXPECT_EQ(add("later", 90), (EggUnlockingData{"ready", true}));
}

TEST(UserData, CurrenciesTellEveryChange) {
  UserData player;
  std::vector<int> heard;
  player.OnVirtualCurrencyChangedEvent.Connect(player, [&](UserData::CurrencyType type, int amount) {
    heard.push_back(amount);
    EXPECT_EQ(type == UserData::CurrencyType::GOLD ? player.Gold() : player.Gems(), amount);
  });
  player.InitializeCurrencies(10, 20, 30);
  EXPECT_TRUE(heard.empty());
  player.SetGold(10);
  TotalPrice price;
  price.Add({25, Currency::GOLD});
  price.Add({5, Currency::GEMS});
  player.ChargePrice(price);
  EXPECT_EQ(heard, (std::vector<int>{10, -15, 15}));
  EXPECT_EQ(SafeSubtract(INT32_MIN, 1), INT32_MIN);
  EXPECT_EQ(SafeSubtract(INT32_MAX, UINT32_MAX), INT32_MIN);
}

TEST(UserData, TheTeamsHashSeesEveryLetter) {
  UserData player;
  player.Teams.push_back(std::make_shared<MonsterTeamData>());
  player.Teams[0]->monsterEntries.resize(1);
  auto hashOf = [&](const char* nickname) {
    player.Teams[0]->monsterEntries[0].nickName = nickname;
    return player.GetPoolConfigHash();
  };
  EXPECT_NE(hashOf("Лев"), hashOf("Кот"));
  EXPECT_EQ(hashOf("Лев"), hashOf("Лев"));
  std::string before = player.GetPoolConfigHash();
  player.SelectedTeamIndex = 1;
  EXPECT_NE(player.GetPoolConfigHash(), before);
  EXPECT_TRUE(player.GetPoolConfigDictionary().at("Teams").starts_with("H4sI"));
}
