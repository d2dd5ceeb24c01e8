#include "game/unused/NetUtils.h"

#include "engine/net/NetTesting.h"
#include "engine/testing/Testing.h"

TEST(NetUtils, TellWhatThisProcessIs) {
  for (bool client : {false, true})
    for (bool server : {false, true}) {
      Role().clientReady = client;
      Role().serverActive = server;
      EXPECT_EQ(NetUtils::IsOffline(), !client && !server);
      EXPECT_EQ(NetUtils::IsListenServer(), client && server);
      EXPECT_EQ(NetUtils::IsDedicatedClient(), client && !server);
      EXPECT_EQ(NetUtils::IsDedicatedServer(), !client && server);
    }
  Role() = {};
  EXPECT_EQ(GetIpAddressWithoutPort("::1:7777"), "::1");
  EXPECT_EQ(GetIpAddressWithoutPort("localhost"), "");
}

TEST(NetUtils, SpawnForAllOnAServer) {
  World world;
  Template hero = HeroTemplate();
  RegisterClasses<NetManager>();
  NetManager& manager = world.Create("Manager")->Add<NetManager>();
  manager.makeTransport = [] { return MakeMemoryTransport(); };
  EXPECT_EQ(NetUtils::ServerSpawn(hero)->Get<Hero>()->netId(), 0u);
  ASSERT_TRUE(manager.StartServer());
  Ref<Object> shared = NetUtils::ServerSpawn(hero);
  EXPECT_EQ(manager.server().Find(shared->Get<Hero>()->netId()), shared->Get<Hero>());
}
