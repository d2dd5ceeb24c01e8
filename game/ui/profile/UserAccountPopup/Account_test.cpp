#include "game/ui/profile/UserAccountPopup/Account.h"

#include "engine/device/Alert.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/backend/PlayfabService.h"
#include "game/connectivity/NullSocialClientService.h"
#include "game/contracts/IGameManager.h"

namespace {
struct NoLinks : PlayfabService {
  Task<OnlineOutcome> LoginWithEmail(std::string, std::string) override {
    return DoneTask(OnlineOutcome{OnlineServiceErrorCode::Success});
  }
  Task<OnlineOutcome> LinkDeviceID(std::string, std::string) override { return DoneTask(OnlineOutcome{}); }
};
struct Game : Owner, IGameManager {
  int restarts = 0;
  void StartAsClient() override {}
  Task<bool> RejoinBattle() override { return DoneTask(false); }
  void DisconnectGracefully(float) override {}
  void RestartGame() override { restarts++; }
  void UnlinkAccountAndRestart() override {}
  GameStateTag CurrentState() const override { return GameStateTag::IN_MENU; }
  float LoadingProgress() const override { return 1; }
  float SceneLoadingProgress() const override { return 1; }
  bool IsClientConnected() const override { return false; }
  int LocalPlayerCount() const override { return 0; }
};
struct Cover : Owner, ILoadingCover {
  int shown = 0;
  void Initialize() override {}
  Task<> ShowLoadingCoverWhile(Key, Task<> task, ErrorCallback) override { return shown++, task; }
};
}  // namespace

TEST(Account, APhoneThatCouldNotBeTiedIsToldBeforeTheGameBeginsAnew) {
  NoLinks online;
  NullSocialClientService social;
  UserData player;
  Cover cover;
  Game game;
  SetGameManager(&game);
  Account account;
  Injector injector("test");
  injector.BindAs<IOnlineService>(&online);
  injector.Bind(&social);
  injector.Bind(&player);
  injector.BindAs<ILoadingCover>(&cover);
  injector.Inject(account);

  ExpectLog("Error Linking device");
  Task<OnlineOutcome> loggingIn = account.LogIn("robin@example.com", "secret7");
  EXPECT_EQ(cover.shown, 1) << "the player would go on in a game that nobody is logged in to";
  ASSERT_EQ(WaitingAlerts().size(), 1u);
  EXPECT_EQ(game.restarts, 0);
  WaitingAlerts().front().answer.Set(0);
  WaitingAlerts().clear();
  EXPECT_TRUE(Await(loggingIn));
  EXPECT_EQ(game.restarts, 1);
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find("secret7"), line.npos);
  SetGameManager({});
}
