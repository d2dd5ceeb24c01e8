#include "game/data/MonsterTeamService.h"

#include "engine/base/Threads.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/GameDataManager.h"
#include "game/data/NewsService.h"

namespace {
/// Answers when the test says so.
struct SlowService : PlayfabService {
  std::vector<std::map<std::string, std::string>> sent;
  std::vector<Completion<OnlineOutcome>> open;
  OnlineAnswer<std::vector<TitleNewsItem>> news;

  Task<OnlineOutcome> ClientUpdateUserData(std::map<std::string, std::string> data) override {
    sent.push_back(std::move(data));
    return open.emplace_back().task();
  }
  OnlineAnswer<GetUserDataResponse> stored = Succeeded(GetUserDataResponse());
  Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserData(std::vector<std::string>) override { return DoneTask(stored); }
  Task<OnlineAnswer<std::vector<TitleNewsItem>>> GetTitleNews() override { return DoneTask(news); }
  void Answer(OnlineServiceErrorCode error) {
    open.back().Set(OnlineOutcome{error});
    MainLoop::Get().RunFrame(0);
  }
};

struct TeamUploadTest : testing::Test {
  SlowService online;
  UserData player;
  Owned<MonsterTeamServiceOnline> teams;
  TeamUploadTest() { EnterMenu(); }
  void EnterMenu() {
    teams = Make<MonsterTeamServiceOnline>();
    Injector injector("test");
    injector.Bind(&player);
    injector.BindAs<IOnlineService>(&online);
    injector.Inject(*teams);
  }
  void Select(int team) {
    player.SelectedTeamIndex = team;
    teams->MarkTeamsDataAsDirty();
    teams->UploadUserTeams();
  }
};
}  // namespace

TEST_F(TeamUploadTest, OnlyChangesAreSent) {
  using enum OnlineServiceErrorCode;
  Select(0);
  online.Answer(Success);
  EXPECT_FALSE(player.hasUnsentTeams);
  Select(0);
  EXPECT_EQ(online.sent.size(), 1u);
  Select(1);
  ExpectLog("Error uploading pool config");
  online.Answer(Unknown);
  EXPECT_TRUE(player.hasUnsentTeams);
  teams->UploadUserTeams();
  EXPECT_EQ(online.sent.size(), 3u);
}

TEST_F(TeamUploadTest, WhatChangesMeanwhileFollows) {
  Select(1);
  Select(2);
  Select(3);
  EXPECT_EQ(online.sent.size(), 1u) << "one at a time, so that none overtakes another";
  EnterMenu();  // after a battle
  Select(4);
  EXPECT_EQ(online.sent.size(), 1u);
  online.Answer(OnlineServiceErrorCode::Success);
  ASSERT_EQ(online.sent.size(), 2u);
  EXPECT_EQ(online.sent[1]["SelectedTeamIndex"], "4");
  EXPECT_TRUE(player.hasUnsentTeams);
  online.Answer(OnlineServiceErrorCode::Success);
  EXPECT_FALSE(player.hasUnsentTeams);
  EXPECT_EQ(online.sent.size(), 2u);
}

TEST_F(TeamUploadTest, GoesToItsOwnPlayerAlone) {
  player.BecomePlayer("Ada");
  Select(1);
  Select(2);
  player.BecomePlayer("Ben");
  player.hasUnsentTeams = true;
  online.Answer(OnlineServiceErrorCode::Success);
  EXPECT_EQ(online.sent.size(), 1u) << "Ada's second teams aren't Ben's";
  EXPECT_TRUE(player.hasUnsentTeams);
}

TEST_F(TeamUploadTest, DoesNotOverwriteTeamsThatTheAnswerHid) {
  player.areTeamsUncertain = true;
  online.stored.result.Data["Teams"].Value = R"([{"name":"theirs"}])";
  online.stored.isWhole = false;
  Select(1);
  MainLoop::Get().RunFrame(0);
  online.stored.isWhole = true;
  ExpectLog("The backend holds teams that its last answer lacked");
  Select(2);
  MainLoop::Get().RunFrame(0);
  EXPECT_TRUE(online.sent.empty());
  EXPECT_EQ(player.Teams[0]->name, "theirs");
}

TEST(NewsService, KeepsWhatWasSeen) {
  static SlowService* online = nullptr;
  OnlineServiceFactory::Get().Offer("NEWS", [] { return Owned<IOnlineService>(online = new SlowService); });
  ResetGame();
  GameConfig::ONLINE_SERVICE_NAME = "NEWS";
  OnlineServiceHelper::Instance();
  UserData player;
  player.SeenNews.SetValuesFrom({"a", "b", "c"});
  NewsService service;
  Injector injector("test");
  injector.Bind(&player);
  injector.Inject(service);

  online->news.error = OnlineServiceErrorCode::Unknown;
  EXPECT_FALSE(Await(service.RetrieveNews()));
  EXPECT_EQ(player.SeenNews.Count(), 3) << "a failure says nothing about them";
  online->news = Succeeded(std::vector<TitleNewsItem>{{"", "b", {}, ""}, {"", "d", {}, ""}});
  EXPECT_EQ(Await(service.RetrieveNews())->size(), 2u);
  EXPECT_EQ(player.SeenNews.ToList(), std::vector<std::string>{"b"});
  online->news.result.clear();
  EXPECT_EQ(Await(service.RetrieveNews())->size(), 2u) << "asked once";
  service.OnNewSeen("b");
  EXPECT_TRUE(online->sent.empty());
  service.OnNewSeen("d");
  EXPECT_EQ(online->sent[0]["SeenNews"], R"(["b","d"])");

  ResetGame();
}
