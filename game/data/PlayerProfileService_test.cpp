#include "game/data/PlayerProfileService.h"

#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"

namespace {
struct CountingService : PlayfabService {
  int calls = 0;
  bool answers = true;
  Task<OnlineAnswer<Json>> ExecuteScript(std::string, Json argument) override {
    calls++;
    if (!answers) return DoneTask(OnlineAnswer<Json>());
    return DoneTask(Succeeded(Json::Object({{"playerId", argument["playerId"]}, {"fame", calls}})));
  }
};
}  // namespace

TEST(PlayerProfileService, AsksOnceInFiveMinutes) {
  CountingService online;
  UserData player;
  player.PlayerId = "own";
  Owned<PlayerProfileService> profiles = Make<PlayerProfileService>();
  Injector injector("test");
  injector.Bind(&player);
  injector.BindAs<IOnlineService>(&online);
  injector.Inject(*profiles);
  auto fame = [&](const char* id) {
    std::optional<PlayerProfileData> profile = Await(profiles->RetrieveProfileData(id));
    return profile ? profile->fame : -1;
  };
  player.Fame = 7;
  EXPECT_EQ(fame("own"), 7);
  player.Fame = 8;
  EXPECT_EQ(fame("own"), 8);
  EXPECT_EQ(online.calls, 0);

  DateTime now = *DateTime::Of({2024, 5, 17, 9});
  Clock().Set(now);
  online.answers = false;
  EXPECT_EQ(fame("anna"), -1);
  online.answers = true;
  EXPECT_EQ(fame("anna"), 2) << "a failure isn't kept";
  Clock().Set(now + TimeSpan::Seconds(300));
  EXPECT_EQ(fame("anna"), 2);
  Clock().Set(now + TimeSpan::Seconds(301));
  EXPECT_EQ(fame("anna"), 3);
  Clock().Reset();
}
