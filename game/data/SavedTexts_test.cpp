#include "game/data/SavedTexts.h"

#include "engine/base/Threads.h"
#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/data/GameDataManager.h"
#include "game/data/NewsService.h"
#include "game/data/SavedTextsUpload.h"

namespace {
/// A backend that answers when the test says so.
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

struct SavedTextsTest : testing::Test {
  SlowService online;
  UserData player;
  Owned<SavedTextsUpload> uploads = Make<SavedTextsUpload>();
  SavedTextsTest() {
    BecomePlayer("Ada");
    Injector injector("test");
    injector.Bind(&player);
    injector.BindAs<IOnlineService>(&online);
    injector.Inject(*uploads);
    uploads->Initialize();
  }
  ~SavedTextsTest() override { Prefs().RemoveAll(); }
  void BecomePlayer(const std::string& id) {
    online.PlayerInfo().PlayerId = id;
    player.BecomePlayer(id);
  }
  void Select(int team) {
    player.SelectedTeamIndex = team;
    player.SaveTeams();
    MainLoop::Get().RunFrame(0);
  }
};
}  // namespace

TEST_F(SavedTextsTest, OnlyChangesAreSentAndAgainUntilTheyAreThere) {
  using enum OnlineServiceErrorCode;
  Select(0);
  online.Answer(Success);
  EXPECT_FALSE(player.saved.HasUnsent());
  Select(0);
  EXPECT_EQ(online.sent.size(), 1u);
  Select(1);
  online.Answer(Unknown);
  EXPECT_TRUE(player.saved.HasUnsent());
  MainLoop::Get().RunFrame(11);
  ASSERT_EQ(online.sent.size(), 3u) << "without a further word";
  online.Answer(Success);
  EXPECT_FALSE(player.saved.HasUnsent());
}

TEST_F(SavedTextsTest, WhatChangesMeanwhileFollows) {
  Select(1);
  Select(2);
  Select(3);
  player.Save({{"SeenNews", "[]"}});
  EXPECT_EQ(online.sent.size(), 1u) << "one at a time, so that none overtakes another";
  online.Answer(OnlineServiceErrorCode::Success);
  ASSERT_EQ(online.sent.size(), 2u);
  EXPECT_EQ(online.sent[1]["SelectedTeamIndex"], "3");
  EXPECT_EQ(online.sent[1]["SeenNews"], "[]");
  online.Answer(OnlineServiceErrorCode::Success);
  EXPECT_FALSE(player.saved.HasUnsent());
  EXPECT_EQ(online.sent.size(), 2u);
}

TEST_F(SavedTextsTest, GoesToItsOwnPlayerAlone) {
  Select(1);
  Select(2);
  online.PlayerInfo().PlayerId = "Ben";  // the new player has logged in, but isn't in UserData yet
  online.Answer(OnlineServiceErrorCode::Success);
  BecomePlayer("Ben");
  MainLoop::Get().RunFrame(11);
  EXPECT_EQ(online.sent.size(), 1u) << "Ada's second teams aren't Ben's";
  EXPECT_FALSE(player.saved.HasUnsent());
  BecomePlayer("Ada");
  UserDataRecords told;
  told["SelectedTeamIndex"].Value = "1";
  player.saved.Complete(told);
  EXPECT_EQ(told["SelectedTeamIndex"].Value, "2") << "they waited for her";
}

/// Each of the three may have reached the backend, as only the answers were lost.
TEST_F(SavedTextsTest, KnowsAgainWhatItHasSent) {
  for (int team : {1, 2, 3}) {
    Select(team);
    online.Answer(OnlineServiceErrorCode::Unknown);
  }
  for (const char* stored : {"1", "2", "4"}) {
    BecomePlayer("Ben");
    BecomePlayer("Ada");  // reads the unsent changes again, as a new start does
    UserDataRecords told;
    told["SelectedTeamIndex"].Value = stored;
    player.saved.Complete(told);
    EXPECT_EQ(told["SelectedTeamIndex"].Value, *stored == '4' ? "4" : "3") << "4 is another device's";
  }
}

TEST_F(SavedTextsTest, DoesNotOverwriteWhatTheAnswerHid) {
  online.stored.result.Data["Teams"].Value = R"([{"name":"theirs"}])";
  online.stored.isWhole = false;
  Select(1);
  MainLoop::Get().RunFrame(0);
  online.stored.isWhole = true;
  ExpectLog("The backend holds what its last answer lacked");
  MainLoop::Get().RunFrame(11);
  EXPECT_EQ(player.Teams[0]->name, "theirs");
  for (auto& texts : online.sent) EXPECT_FALSE(texts.contains("Teams"));
}

TEST(NewsService, KeepsWhatWasSeen) {
  ResetGame();
  SlowService online;
  UserData player;
  player.SeenNews.SetValuesFrom({"a", "b", "c"});
  NewsService service;
  Injector injector("test");
  injector.Bind(&player);
  injector.BindAs<IOnlineService>(&online);
  injector.Inject(service);

  online.news.error = OnlineServiceErrorCode::Unknown;
  EXPECT_FALSE(Await(service.RetrieveNews()));
  EXPECT_EQ(player.SeenNews.Count(), 3) << "a failure says nothing about them";
  online.news = Succeeded(std::vector<TitleNewsItem>{{"", "b", {}, ""}, {"", "d", {}, ""}});
  EXPECT_EQ(Await(service.RetrieveNews())->size(), 2u);
  EXPECT_EQ(player.SeenNews.ToList(), std::vector<std::string>{"b"});
  online.news.result.clear();
  EXPECT_EQ(Await(service.RetrieveNews())->size(), 2u) << "asked once";
  service.OnNewSeen("b");
  EXPECT_FALSE(player.saved.HasUnsent());
  service.OnNewSeen("d");
  EXPECT_EQ(player.saved.Send()["SeenNews"], R"(["b","d"])");
  ResetGame();
}
