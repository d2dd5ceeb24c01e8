#include "game/data/UserDataParseService.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerProfileData.h"
#include "game/data/TestGameData.h"
#include "game/records/TextCodec.h"

namespace {
struct ParseTest : testing::Test {
  TestGameData content;
  UserDataParseService service;
  UserData player;
  GetPlayerCombinedInfoResultData data;

  ParseTest() {
    Clock().Set(*DateTime::Parse("2024-05-01T12:00:00Z"));
    player.BecomePlayer("me");
    data.UserInventory.emplace();
    data.UserData.emplace();
    data.UserReadOnlyData.emplace();
  }
  ~ParseTest() override {
    Clock().Reset();
    Prefs().RemoveAll();
  }

  void Item(std::string itemClass, std::string itemId, std::string uid, std::map<std::string, std::string> custom = {}) {
    ItemInstanceData item;
    item.ItemClass = std::move(itemClass);
    item.ItemId = std::move(itemId);
    item.ItemInstanceId = std::move(uid);
    item.CustomData = std::move(custom);
    data.UserInventory->push_back(std::move(item));
  }
  void Open(const std::string& key, std::string value) { (*data.UserData)[key].Value = std::move(value); }
  void ReadOnly(const std::string& key, std::string value) { (*data.UserReadOnlyData)[key].Value = std::move(value); }
  void Parse() { service.Parse(player, data); }
};
}  // namespace

TEST_F(ParseTest, MonstersKeepWhatFits) {
  Item("Monster", "Monster_12", "a",
       {{"MonsterRaceID", "14"}, {"Level", "3"}, {"Nickname", "Zed"}, {"LearnedSkills", "[5,\"x\",6]"}});
  Item("Monster", "Monster_1", "b", {{"Level", "high"}});
  Item("Monster", "Monster_1", "c", {{"skinGenChroma1", R"({"S":"dusk","O":["[0,1]","",""]})"}});
  Item("Monster", "Monster_", "short");
  Item("Monster", "Mo", "shorter");
  Item("Monster", "Monster_999", "unknown");
  ReadOnly("Candy", R"({"a":"7","b":"many","gone":"3"})");
  ReadOnly("GeneratedChromasV2", R"([{"S":"dusk","O":["","[0,2]",""]},{"S":"nobody's","O":["","",""]},5])");
  for (const char* line : {"Skills of Monster_12", "Inventory contains monster with invalid ID: Monster_",
                           "Inventory contains monster with invalid ID: Mo", "Unknown MonsterRaceID (999)", "GeneratedChromasV2"})
    ExpectLog(line);
  Parse();
  ASSERT_EQ(player.MonsterPool.size(), 3u);
  const MonsterData& zed = *player.MonsterPool[0];
  EXPECT_EQ(zed.monsterRaceID, "14");
  EXPECT_EQ(zed.monsterEvoFamily, 5);
  EXPECT_EQ(zed.nickName, "Zed");
  EXPECT_EQ(zed.totalCandy, 7);
  EXPECT_EQ(zed.learnedSkills, (std::vector{5, 6}));
  EXPECT_EQ(zed.selectedSkin, "base");
  EXPECT_EQ(player.MonsterPool[1]->level, 0);
  EXPECT_EQ(player.MonsterPool[2]->level, 1);
  const GeneratedChromaOptions& options = player.MonsterPool[2]->skinGeneratedChromas.at("dusk");
  EXPECT_EQ(options[0]->colorIndices[0], 1);
  EXPECT_EQ(options[1]->colorIndices[0], 2);
  EXPECT_FALSE(player.MonsterPool[2]->skinGeneratedChromas.contains("nobody's"));
}

TEST_F(ParseTest, TeamsAreRepairedNeverRejected) {
  for (const char* uid : {"a", "b"}) Item("Monster", "Monster_1", uid);
  struct Case {
    std::string stored, selected;
    int index;
    std::string first;  // the first monster of the first team
  };
  std::string two = R"([{"monsterEntries":[{"MonsterUID":"b","skillID1":"?"},null,7,{"MonsterUID":"sold"}]},null])";
  ExpectLog("Monster teams could not be parsed. Maybe the data layout doesn't match");
  ExpectLog("Player data SelectedTeamIndex");
  for (auto& [stored, selected, index, first] :
       {Case{two, "1", 1, "b"}, Case{Compress(two), "7", 0, "b"}, Case{"[{},{},{},{},{},{},{}]", "-1", 0, "a"},
        Case{"{\"a\":1}", "x", 0, "a"}, Case{"H4sIbroken", "4", 4, "a"},
        Case{R"([null,{"monsterEntries":[{"MonsterUID":"b"}]}])", "1", 1, "a"}}) {
    Open("Teams", stored);
    Open("SelectedTeamIndex", selected);
    Parse();
    ASSERT_EQ(player.Teams.size(), 5u) << stored;
    for (auto& team : player.Teams) EXPECT_EQ(team->monsterEntries.size(), 2u) << stored;
    EXPECT_EQ(player.Teams[0]->monsterEntries[0].MonsterUID, first) << stored;
    EXPECT_EQ(player.SelectedTeamIndex, index) << stored;
    EXPECT_TRUE(player.saved.IsStored("Teams"));
  }
}

TEST_F(ParseTest, WhatIsNotKnownIsNotNone) {
  Item("Monster", "Monster_1", "a");
  Open("Teams", R"([{"name":"mine"}])");
  Open("MessageInbox", R"([{"Type":0,"Data":{}},{"Type":"LATER"},7])");
  ReadOnly("Candy", R"({"a":"7"})");
  ReadOnly(TUTORIAL_STEP_KEY, "DONE");
  ExpectLog("A message of the inbox can't be read");
  ExpectLog("The backend's answer doesn't tell the player's teams");
  Parse();
  auto expectAll = [&](const char* when) {
    EXPECT_EQ(player.Teams[0]->name, "mine") << when;
    EXPECT_EQ(player.MessageInbox.size(), 1u) << when;
    EXPECT_EQ(player.ForeignMessages.size(), 2u) << when << ": who writes the inbox must not lose them";
    EXPECT_EQ(player.MonsterPool.at(0)->totalCandy, 7) << when;
    EXPECT_TRUE(player.HasFinishedTheTutorial()) << when;
  };
  expectAll("healthy");
  ExpectLog("MessageInbox can't be read");
  Open("Teams", "");
  Open("MessageInbox", "[{");
  Parse();
  expectAll("emptied and cut");
  for (auto* records : {&*data.UserData, &*data.UserReadOnlyData})
    for (auto& [key, record] : *records) record.isKnown = false;
  Parse();
  expectAll("retyped");
  data.UserData.reset();
  data.UserReadOnlyData.reset();
  Parse();
  expectAll("missing");
}

TEST_F(ParseTest, ChangesThatNeverArrivedStay) {
  Item("Monster", "Monster_1", "a");
  Open("Teams", R"([{"name":"old"}])");
  Parse();
  player.Teams[0]->name = "new";
  player.SaveTeams();
  Parse();
  EXPECT_EQ(player.Teams[0]->name, "new");
  player.BecomePlayer("somebody else");
  player.BecomePlayer("me");  // forgets everything, as a new start does
  Parse();
  EXPECT_EQ(player.Teams[0]->name, "new");
  EXPECT_TRUE(player.saved.IsUnsent("Teams"));
  Open("Teams", R"([{"name":"of another device"}])");
  Parse();
  EXPECT_EQ(player.Teams[0]->name, "of another device");
  EXPECT_FALSE(player.saved.IsUnsent("Teams"));
}

TEST_F(ParseTest, AnotherPlayerInheritsNothing) {
  Open("Teams", R"([{"name":"mine"}])");
  Open("MessageInbox", "[{}]");
  ReadOnly("ReconnectionData", "arena@ticket@host:1@room");
  Parse();
  player.BecomePlayer("me");
  EXPECT_EQ(player.MessageInbox.size(), 1u) << "the same one again";
  player.BecomePlayer("somebody else");
  data.UserData->clear();
  data.UserReadOnlyData->clear();
  Parse();
  EXPECT_EQ(player.Teams[0]->name, "");
  EXPECT_TRUE(player.MessageInbox.empty());
  EXPECT_EQ(player.ReconnectionData, "");
}

TEST_F(ParseTest, ContainersFollowTheirTimers) {
  Item("Chest", "Chest_17", "running");
  Item("Chest", "Chest_2", "ready");
  Item("Chest", "Chest_17", "long ago");
  Item("Chest", "Chest_x", "odd");
  Item("Egg", "Egg_5", "egg");
  ReadOnly("UnlockingChests", R"([{"containerItemInstanceId":"running","startUnlockingTime":"2024-05-01T10:01:00Z"},
    {"containerItemInstanceId":"ready","startUnlockingTime":"2024-05-01T11:00:00Z"},
    {"containerItemInstanceId":"long ago","startUnlockingTime":"2024-05-01T09:59:00Z"},{"startUnlockingTime":"soon"}])");
  ReadOnly("UnlockingEggs", "nonsense");
  ExpectLog("UnlockingChests");
  ExpectLog("UnlockingEggs can't be read");
  ExpectLog("The inventory's item Chest_x is unknown");
  Parse();
  EXPECT_EQ(player.Chests.size(), 3u);
  EXPECT_EQ(player.ChestUnlocking, "running");
  EXPECT_EQ(player.Eggs[0]->GetCurrentState(), ContainerState::Locked);
  EXPECT_FALSE(player.EggUnlocking);
}

TEST_F(ParseTest, TheTutorialIsNeverGuessed) {
  struct Case {
    const char *progress, *step;
    TutorialStep expected;
    bool legacy;
  };
  ExpectLog("TutorialStep - level_up could not be parsed as enum userData.tutorialStep");
  ExpectLog("TutorialStep - 99 could not");
  ExpectLog("Player data TutorialProgress: \"broken\" can't be read");
  using enum TutorialStep;
  for (auto [progress, step, expected, legacy] :
       {Case{"100", "", DONE, false}, Case{"40", "", CHOOSE_STARTER, true}, Case{"broken", "DONE", DONE, false},
        Case{"", "LEVEL_UP", LEVEL_UP, false}, Case{"", "4", LEVEL_UP, false}, Case{"", "level_up", CHOOSE_STARTER, false},
        Case{"", "99", CHOOSE_STARTER, false}, Case{"40", "99", CHOOSE_STARTER, false}}) {
    data.UserReadOnlyData->clear();
    player.BecomePlayer(std::string(progress) + " " + step);
    if (*progress) ReadOnly(TUTORIAL_PROGRESS_KEY, progress);
    if (*step) ReadOnly(TUTORIAL_STEP_KEY, step);
    Parse();
    EXPECT_EQ(player.tutorialStep, expected) << progress << step;
    EXPECT_EQ(player.LegacyTutorialStillInProgress, legacy) << progress << step;
  }
}

TEST_F(ParseTest, TheLookSurvivesOldIndices) {
  std::string outfit = R"({"equippedClothes":["a","b","a"]})";
  Open("female_trainerOutfits",
       Compress("[" + outfit + "," + outfit + ",5," + outfit + "," + outfit + "," + outfit + "," + outfit + "]"));
  Open("female_SelectedTrainerOutfitIndex", "5");
  ReadOnly("Skin", R"({"gender":7,"hairId":"f_hair_wild"})");
  ExpectLog("female_trainerOutfits");
  Parse();
  EXPECT_EQ(player.CharacterConfig.FemaleOutfitConfig.SelectedOutfitIndex(), 0);
  EXPECT_EQ(player.CharacterConfig.GetCurrentOutfit()->equippedClothes, (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(player.CharacterConfig.Skin.hairId, "f_hair_wild");
}

TEST_F(ParseTest, ChestsGiveWhatTheyHold) {
  Item("Monster", "Monster_1", "a");
  Parse();
  GameDataManager::Instance().Catalog.Items = {std::make_shared<GarmentDef>("cap", Gender::MALE)};
  std::optional<OpenChestResult> contents = OpenChestResult::TryParse(
      ParseJson(R"({"success":true,"Gold":5,"Monster":{"ItemId":"Monster_4","ItemInstanceId":"b"},"Candy":{"a":3,"sold":9},
        "Egg":{"ItemId":"Egg_5","ItemInstanceId":"egg"},"Clothes":[{"ItemId":"cap"},{"ItemId":"hat"}]})")
          .json);
  ExpectLog("Garment not recognized: hat");
  EXPECT_FALSE(player.HasUnsentTeams());
  OpenChestProcessedResult result = service.ApplyChestContents(player, *contents);
  EXPECT_EQ(player.Gold(), 5);
  EXPECT_EQ(player.MonsterPool.size(), 2u);
  EXPECT_EQ(player.Teams[4]->monsterEntries.size(), 2u);
  EXPECT_TRUE(player.HasUnsentTeams());
  EXPECT_EQ(player.MonsterPool[0]->totalCandy, 3);
  EXPECT_EQ(*result.Candy, (std::map<std::string, int>{{"a", 3}}));
  EXPECT_EQ(*result.Clothes, std::vector<std::string>{"cap"});
  EXPECT_EQ(result.Egg->GetCurrentState(), ContainerState::Unlocking) << "no other one hatched";
  EXPECT_EQ(service.ApplyChestContents(player, *contents).Egg->GetCurrentState(), ContainerState::Locked);

  ExpectLog("[OpenChestResult] - Error serializing/deserializing chest opening response");
  EXPECT_FALSE(OpenChestResult::TryParse(Json("")));
}

TEST(PlayerProfileData, ReadsAnotherPlayersAnswer) {
  TestGameData content;
  Json answer = ParseJson(R"({"playerId":"p","favoriteMonster":"0:b","selectedOutfit":5,"compressedOutfits":"[{},{}]",
    "monstersInventory":[{"ItemId":"Monster_3","ItemInstanceId":"c"},{"ItemId":"Monster_1","ItemInstanceId":"a"},
      {"ItemId":"Monster_4","ItemInstanceId":"b","CustomData":{"Level":"6"}}],
    "monstersUsage":"{\"1\":{\"win\":3,\"draw\":2,\"lose\":1}}",
    "teamsData":{"Value":"[{\"monsterEntries\":[{\"MonsterUID\":\"b\",\"nickName\":\"Bo\"}]}]"}})")
                    .json;
  ExpectLog("The profile has 2 outfits, and wears number 5");
  std::optional<PlayerProfileData> profile = PlayerProfileData::TryParse(answer);
  ASSERT_TRUE(profile);
  EXPECT_EQ(profile->GetAmountOfMonstersCollected(), 4) << "race 1 is the first form of race 3, and counts once";
  EXPECT_EQ(profile->GetMostUsedMonster()->monsterData->monsterUID, "a") << "one line shares its counts";
  EXPECT_EQ(profile->GetHighestWinRateMonster()->GetWinRate(), 0.75f);
  EXPECT_EQ(profile->GetFavoriteMonster()->nickName, "Bo");
  EXPECT_EQ(profile->GetFavoriteMonster()->level, 6);
  for (const char* wrong : {"", "2:b", "0:x", "0:b:c", "x:b"}) {
    profile->favoriteMonster = wrong;
    EXPECT_EQ(profile->GetFavoriteMonster()->monsterUID, "a") << wrong;
  }
  ExpectLog("[GetPlayerProfileData] - Error serializing/deserializing player profile response");
  EXPECT_FALSE(PlayerProfileData::TryParse(Json()));
}
