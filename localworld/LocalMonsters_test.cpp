#include "localworld/monsters/LocalMonsters.h"

#include <set>

#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/data/TestGameData.h"
#include "localworld/TestWorld.h"

namespace {
struct LocalMonstersTest : testing::Test {
  TestGameData data;
  TestWorld world;
  LocalBackend& backend = world->backend;
  LocalPlayer& player = backend.players.Create();
  std::string monster = backend.Grant(player, "Monster_1").ItemInstanceId;

  LocalMonstersTest() { player.currencies = {{"GC", 10000}, {"GS", 1000}, {"RS", 100}}; }
  Json Call(ServerFunction function, std::initializer_list<JsonMember> arguments) {
    Json argument = Json::Object(arguments);
    FunctionCall call{backend, player, argument};
    return CallOnce(function, call);
  }
  /// Why the call was refused. Empty if it was granted.
  std::string Refusal(ServerFunction function, std::initializer_list<JsonMember> arguments) {
    Json answer = Call(function, arguments);
    return *answer["success"].AsBool() ? "" : answer["message"].AsText();
  }
  void Feed(int candy) { player.SetReadOnlyData(PlayfabKeys::EXP_MAP, Json::Object({{monster, candy}}).Text()); }
  std::string& Custom(const char* key) { return player.inventory[0].CustomData[key]; }
};
}  // namespace

TEST_F(LocalMonstersTest, WhoeverLiesGetsNothing) {
  std::string before = WriteJson(player).Text();
  const std::string other = backend.Grant(backend.players.Create(), "Monster_1").ItemInstanceId;
  std::string egg = backend.Grant(player, "Egg_5").ItemInstanceId;
  player.inventory.pop_back();
  const char* nobody = "the player has no such monster";
  for (const std::string& id : {std::string(), other, egg}) {
    EXPECT_EQ(Refusal(LevelUpMonster, {{"monsterItemId", id}}), nobody);
    EXPECT_EQ(Refusal(EvolveMonster, {{"monsterItemId", id}}), nobody);
    EXPECT_EQ(Refusal(LearnSkill, {{"monsterItemId", id}, {"skillId", 106}}), nobody);
    EXPECT_EQ(Refusal(ReRollSkinColor, {{"monsterItemId", id}, {"skinId", "base"}, {"optionIndex", 1}}), nobody);
  }
  EXPECT_EQ(Refusal(LevelUpMonster, {{"monsterItemId", monster}}), "it needs more candy");
  EXPECT_EQ(Refusal(EvolveMonster, {{"monsterItemId", monster}}), "it doesn't become anything at its level");
  EXPECT_EQ(Refusal(LearnSkill, {{"monsterItemId", monster}, {"skillId", 106}}), "its level is too low");
  for (int unsold : {104, 9999, -1})  // a skill that is free, an unknown one, and none at all
    EXPECT_EQ(Refusal(LearnSkill, {{"monsterItemId", monster}, {"skillId", unsold}}), "its race can't buy such a skill");
  for (int place : {0, 4, -1})
    EXPECT_EQ(Refusal(ReRollSkinColor, {{"monsterItemId", monster}, {"skinId", "base"}, {"optionIndex", place}}),
              "there is no such place for colours");
  for (const char* skin : {"dusk", "nothing", ""})
    EXPECT_EQ(Refusal(ReRollSkinColor, {{"monsterItemId", monster}, {"skinId", skin}, {"optionIndex", 1}}),
              "it has no such skin to colour");
  for (const char* item : {"Monster_4", "MonsterSkin_nothing", ""})
    EXPECT_EQ(Refusal(PurchaseSkin, {{"itemId", item}}), "there is no such skin");
  EXPECT_EQ(WriteJson(player).Text(), before);
}

TEST_F(LocalMonstersTest, OneCoinTooFewIsTooFew) {
  struct Case {
    ServerFunction function;
    const char* currency;
    int price;
    Json arguments;
  };
  Custom("Level") = "4";
  Feed(4 + 8 + 14 + 28);
  const Case cases[] = {
      {LevelUpMonster, "GC", 160, Json::Object({{"monsterItemId", monster}})},
      {EvolveMonster, "GC", 300, Json::Object({{"monsterItemId", monster}})},
      {LearnSkill, "GC", 60, Json::Object({{"monsterItemId", monster}, {"skillId", 106}})},
      {ReRollSkinColor, "RS", 1, Json::Object({{"monsterItemId", monster}, {"skinId", "base"}, {"optionIndex", 3}})},
      {PurchaseSkin, "GS", 150, Json::Object({{"itemId", "MonsterSkin_dusk"}})}};
  for (const Case& each : cases) {
    FunctionCall call{backend, player, each.arguments};
    player.currencies = {{each.currency, each.price - 1}};
    EXPECT_FALSE(*each.function(call)["success"].AsBool());
    player.currencies[each.currency]++;
    EXPECT_TRUE(*each.function(call)["success"].AsBool());
    EXPECT_EQ(player.currencies[each.currency], 0);
  }
  player.currencies["GS"] = 1000;
  EXPECT_EQ(Refusal(PurchaseSkin, {{"itemId", "MonsterSkin_dusk"}}), "the player has it");
  EXPECT_EQ(Refusal(LearnSkill, {{"monsterItemId", monster}, {"skillId", 106}}), "it has learned that");
  EXPECT_EQ(Custom("MonsterRaceID"), "2");
  EXPECT_EQ(Custom("Level"), "5");
}

TEST_F(LocalMonstersTest, EveryRollBringsOtherColours) {
  std::set<std::string> palettes;
  std::string last;
  for (int i = 0; i < 60; i++) {
    std::string colours =
        Call(ReRollSkinColor, {{"monsterItemId", monster}, {"skinId", "base"}, {"optionIndex", 1}})["message"].AsText();
    EXPECT_NE(colours.substr(0, 2), last) << "of the same palette";
    palettes.insert(last = colours.substr(0, 2));
  }
  EXPECT_EQ(palettes.size(), 6u) << "all but the skin's own";
}
