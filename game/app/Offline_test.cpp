// Tests the game without any server.
#include "game/app/ClientTest.h"
#include "game/data/MainMenuManager.h"

TEST_F(ClientTest, OpensTheMenuWithSubstitutesForAllServers) {
  MainMenuManager::ClearLoadingProgress();
  GameConfig::BACKEND_ADDRESS.clear();
  GameConfig::MATCHMAKING_SERVICE_PORT = 0;
  GameConfig::ONLINE_SERVICE_NAME = GameConfig::FAKE_SERVICE_NAME;
  GameConfig::MATCHMAKING_SERVICE_NAME = "FAKE_MM_SERVICE";
  ExpectLog("not found");  // there is no remote configuration, and so there are no servers' addresses
  Start();
  ASSERT_TRUE(FramesUntil([] { return MainMenuManager::DataRetrieved; }));
  Ref<UserData> player = ProjectContext::Instance().injector().Get<UserData>();
  EXPECT_EQ(player->PlayerId, "fake_id");
  EXPECT_EQ(int(player->MonsterPool.size()), Tables().MonsterDefs.Count());
}
