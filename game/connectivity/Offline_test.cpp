// Tests the services that replace servers, and how the game chooses them.
#include "engine/base/Threads.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/base/GameEvents.h"
#include "game/connectivity/MatchmakingServiceFactory.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/connectivity/NullSocialClientService.h"
#include "game/connectivity/OnlineMatchmakingService.h"
#include "game/connectivity/SocialServerRemoteTimeService.h"

namespace {
struct OfflineTest : testing::Test {
  World world;
  Input input{world};
  Owner listener;
  std::string story;

  void Press(char key) {
    input.KeyDown({KeyCode(key)});
    world.Frame(0.02);
    input.KeyUp(KeyCode(key));
  }
};
}  // namespace

TEST_F(OfflineTest, AMatchIsFoundByKey) {
  Ref<IMatchmakingService> service = MatchmakingServiceFactory::GetService("FAKE_MM_SERVICE");
  service->OnTicketCreationSuccess.Connect(listener, [&] { story += "ticket "; });
  service->OnMatchmakeStateChangeEvent.Connect(listener, [&](bool success, std::optional<ClientMatchmakeResponse> report) {
    story += (success ? "" : "failed:") + report->ServerAddress + " " + report->EnemiesPlayerInfo.at(0).DisplayName;
  });
  service->StartMatchmaking("", 1, "", 0, false);
  world.Frame(10);
  service->Update();
  EXPECT_EQ(story, "");
  Press('m');
  service->Update();
  Press('n');
  service->Update();
  EXPECT_EQ(story, "ticket 127.0.0.1 FakePlayer");
  MatchmakingServiceFactory::Destroy();
}

TEST_F(OfflineTest, TheFriendInvitesByKey) {
  NullFriendsService friends;
  friends.OnBattleProposalReceivedEvent.Connect(listener, [&](Invitation from) { story += from.SenderPlayerName + " "; });
  friends.OnBattleProposalDeclinedEvent.Connect(listener, [&] { story += "declined"; });
  Press('a');
  friends.Update();
  EXPECT_EQ(friends.PendingIncomingBattleRequest()->SenderPlayerId, friends.GetFriends().at(0).PlayerId);
  EXPECT_TRUE(Await(friends.DeclineChallengeInvitation(*friends.PendingIncomingBattleRequest())));
  EXPECT_FALSE(friends.PendingIncomingBattleRequest());
  EXPECT_EQ(story, "TestFriend declined");
}

TEST(MatchmakingServiceFactory, MakesEachServiceOnce) {
  Ref<IMatchmakingService> online = MatchmakingServiceFactory::GetService("VRX_MM_SERVICE");
  EXPECT_TRUE(dynamic_cast<OnlineMatchmakingService*>(online.Get()));
  EXPECT_EQ(MatchmakingServiceFactory::GetService("VRX_MM_SERVICE"), online);
  MatchmakingServiceFactory::Destroy();
  EXPECT_FALSE(online);
  EXPECT_THROW(MatchmakingServiceFactory::GetService("OTHER"), std::invalid_argument);
}

TEST(SocialServerRemoteTimeService, TellsTheServersTimeOrFails) {
  struct Server : NullSocialClientService {
    Task<DateTime> RequestUtcServerTime() override { return answer.task(); }
    Completion<DateTime> answer;
  };
  for (bool fails : {false, true}) {
    Server server;
    SocialServerRemoteTimeService service;
    Injector injector("test");
    injector.Bind<NullSocialClientService>(&server);
    injector.Inject(service);
    Task<DateTime> time = service.RequestUtcTime();
    if (fails) {
      server.answer.Fail(std::make_exception_ptr(std::runtime_error("no connection")));
      EXPECT_THROW(Await(time), std::runtime_error);
    } else {
      server.answer.Set(DateTime::max);
      EXPECT_EQ(Await(time), DateTime::max);
    }
  }
}
