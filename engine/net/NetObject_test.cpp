#include "engine/net/NetState.h"
#include "engine/net/NetTesting.h"
#include "engine/testing/Testing.h"

namespace {
struct NetObjectTest : testing::Test {
  World world;
  Template hero = HeroTemplate();
  NetServer server{world};
  NetClient client{world};

  NetObjectTest() {
    Hero::story.clear();
    EXPECT_TRUE(server.Start(MakeMemoryTransport(), 0));
    client.RegisterTemplate(hero);
  }
  void Run(int frames = 3) {
    while (frames--) world.Frame(0.05);
  }
  void Join(NetClient& joining) {
    EXPECT_TRUE(joining.Start(MakeMemoryTransport(), "", server.port()));
    Run();
    joining.Ready();
    Run();
  }
  std::string Story() { return std::exchange(Hero::story, ""); }
  Hero& Copy(const Ref<NetObject>& object) { return static_cast<Hero&>(*client.Find(object->netId())); }
};

TEST_F(NetObjectTest, StartsWithItsFullState) {
  Join(client);
  Ref<NetObject> moss = server.Spawn(hero, server.Connections().front(), [](NetObject& object) {
    static_cast<Hero&>(object).health = 7;
    static_cast<Hero&>(object).title = "Moss";
  });
  EXPECT_EQ(Story(), "create(Moss) ") << "the server's own";
  Run();
  EXPECT_EQ(Story(), "create(Moss) health=7 start local ");
  EXPECT_TRUE(Copy(moss).IsLocalPlayers());

  world.Destroy(moss->object);
  Run();
  EXPECT_EQ(Story(), "stop ");
  EXPECT_TRUE(client.Objects().empty());
}
}  // namespace
