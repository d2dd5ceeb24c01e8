#include "engine/net/NetObject.h"

#include "engine/net/NetRole.h"
#include "engine/net/NetTesting.h"
#include "engine/testing/Testing.h"

namespace {
/// Shows each client only its own objects.
class OwnOnly : public Interest {
 public:
  bool Sees(const NetConnection& client, const NetObject& object) override { return object.owner() == &client; }
  void AddObservers(const NetObject& object, std::vector<NetConnection*>& observers) override {
    if (object.owner()) observers.push_back(object.owner());
  }
  COMPONENT(OwnOnly, Interest)
};

struct Newer {
  int value = 0;
  DESCRIBE(Newer, Nothing, FIELDS(value))
};

/// A record with its own functions for the network, which have a mistake.
struct Lopsided {
  int value = 0;
  DESCRIBE(Lopsided, Nothing, FIELDS(value))
};
void WriteValue(ByteWriter& writer, const Lopsided& lopsided) { writer.Write(int16_t(lopsided.value)); }

struct NetObjectTest : testing::Test {
  World world;
  Template hero = HeroTemplate();
  NetServer server{world};
  NetClient client{world};

  NetObjectTest() {
    Hero::story.clear();
    EXPECT_TRUE(server.Start(MakeMemoryTransport(), 0));
  }
  void Run(int frames = 3) {
    while (frames--) world.Frame(0.05);
  }
  void Join(NetClient& joining) {
    joining.RegisterTemplate(hero);
    EXPECT_TRUE(joining.Start(MakeMemoryTransport(), "", server.port()));
    Run();
    joining.Ready();
    Run();
    Hero::story.clear();
  }
  NetConnection& Connection(size_t index = 0) { return *server.Connections().at(index); }
  Ref<NetObject> SpawnNamed(const std::string& title, NetConnection* owner = nullptr) {
    return server.Spawn(hero, owner, [&](NetObject& object) { static_cast<Hero&>(object).title = title; });
  }
  static Hero& Of(NetObject* object) { return dynamic_cast<Hero&>(*object); }
  static std::string Story() { return std::exchange(Hero::story, ""); }
};

TEST_F(NetObjectTest, StartsWithItsFullState) {
  Join(client);
  Ref<NetObject> moss = server.Spawn(hero, &Connection(), [](NetObject& object) {
    Of(&object).health = 7;
    Of(&object).title = "Moss";
  });
  EXPECT_EQ(Story(), "create(Moss) ") << "the server's own";
  Run();
  EXPECT_EQ(Story(), "create(Moss) health=7 start local ");
  EXPECT_TRUE(client.Find(moss->netId())->IsLocalPlayers());

  world.Destroy(moss->object);
  Run();
  EXPECT_EQ(Story(), "stop ");
  EXPECT_TRUE(client.Objects().empty());
}

TEST_F(NetObjectTest, ReachesObjectsThatAreSwitchedOff) {
  Join(client);
  Template sleeper = ReadTemplate("Hero Hero  active=no\n", "Prefabs/Sleeper");
  client.RegisterTemplate(sleeper);
  Ref<NetObject> moss = server.Spawn(sleeper);
  moss->ToAll(&Hero::Show, "shown", 1);
  Run();
  EXPECT_EQ(Story(), "start shown1 ");
  client.Find(moss->netId())->object->SetActive(true);
  EXPECT_EQ(Story(), "create() ");
  world.Destroy(moss->object);  // it was never active on the server
  Run();
  EXPECT_EQ(Story(), "stop ");
}

TEST_F(NetObjectTest, SendsWhatChangedOnceAnInterval) {
  Join(client);
  Ref<NetObject> moss = SpawnNamed("Moss");
  moss->syncInterval = 1;
  Run();
  Hero& copy = Of(client.Find(moss->netId()));
  Story();
  Of(moss.Get()).health = 5;
  Of(moss.Get()).health = 6;
  Run(15);
  EXPECT_EQ(Story(), "");
  Run(10);
  EXPECT_EQ(Story(), "health=6 ");

  copy.health = 1;  // only the client's copy changes
  Of(moss.Get()).title = "Bark";
  Run(25);
  EXPECT_EQ(copy.title.Get() + std::to_string(copy.health), "Bark1");
  Of(moss.Get()).health = 1;
  Run(25);
  EXPECT_EQ(Story(), "") << "the same value as before is no change";
}

TEST_F(NetObjectTest, KeepsTheOrderOfAllThatIsSent) {
  Join(client);
  client.Handle<Chat>(client, [](const Chat& chat) { Hero::Say(chat.text); });
  Connection().Send(Chat{1, "one"});
  Ref<NetObject> moss = SpawnNamed("two");
  Story();
  moss->ToAll(&Hero::Show, "three", 3);
  server.SendToAll(Chat{4, "four"});
  moss->ToOne(Connection(), &Hero::Whisper, "five");
  Run();
  EXPECT_EQ(Story(), "one create(two) start three3 four psst:five ");
}

TEST_F(NetObjectTest, TakesCommandsFromTheOwnerAlone) {
  NetClient other(world);
  Join(client);
  Join(other);
  Ref<NetObject> moss = SpawnNamed("Moss", &Connection());
  Run();
  client.Find(moss->netId())->Command(&Hero::Heal, 5);
  Run(6);
  EXPECT_EQ(Of(moss.Get()).health, 15);

  ExpectLog("Command Heal of Hero of Hero called without an active client that owns it");
  other.Find(moss->netId())->Command(&Hero::Heal, 5);
  server.SetOwner(*moss, &Connection(1));
  client.Find(moss->netId())->Command(&Hero::Heal, 5);  // it doesn't know yet that it has another owner
  ExpectLog("Dropped a message of a client: Heal is the owner's to call");
  Story();
  Run();
  EXPECT_EQ(Story(), "local ");
  other.Find(moss->netId())->Command(&Hero::Heal, 100);
  Run();
  EXPECT_EQ(Of(moss.Get()).health, 115);

  ExpectLog("Call Show of Hero of Hero called when server was not active");
  client.Find(moss->netId())->ToAll(&Hero::Show, "x", 1);
}

TEST_F(NetObjectTest, DropsWhatNobodyKnows) {
  Join(client);
  Connection().Send(Chat{1, "early"});  // nothing handles this message yet
  Ref<NetObject> moss = SpawnNamed("Moss");
  Run();
  world.Destroy(client.Find(moss->netId())->object);  // as if its scene had ended
  moss->ToAll(&Hero::Show, "late", 1);
  Of(moss.Get()).health = 1;
  Run();
  client.Handle<Chat>(client, [](const Chat&) { throw WireFailure("too short"); });
  ExpectLog("Dropped a message of the server: too short");
  Connection().Send(Chat{});
  Run();
  client.Handle<Chat>(client, [](const Chat& chat) { Hero::Say(chat.text); });
  Story();
  Connection().Send(Chat{2, "heard"});
  Run();
  client.Unhandle<Chat>();
  Connection().Send(Chat{3, "unheard"});
  Run();
  EXPECT_EQ(Story(), "heard ");
}

TEST_F(NetObjectTest, ShowsLateGuestsTheSameState) {
  Join(client);
  Ref<NetObject> moss = SpawnNamed("Moss", &Connection());
  SpawnNamed("Bark");
  Of(moss.Get()).health = 3;
  Run();
  NetClient late(world);
  Join(late);
  auto tell = [](const NetClient& side) {
    std::string state;
    for (NetObject* object : side.Objects())
      state += std::to_string(object->netId()) + Of(object).title.Get() + std::to_string(Of(object).health) + " ";
    return state;
  };
  EXPECT_EQ(tell(late), "1Moss3 2Bark10 ");
  EXPECT_EQ(tell(late), tell(client));

  client.Stop();
  EXPECT_TRUE(client.Objects().empty());
  Run();
  EXPECT_FALSE(moss) << "a client's objects go with it";
  EXPECT_EQ(tell(late), "2Bark10 ");
}

TEST_F(NetObjectTest, AsksTheInterestWhoSeesWhat) {
  RegisterClasses<OwnOnly>();
  server.interest = &world.Create("Interest")->Add<OwnOnly>();
  Ref<NetObject> nobodys = SpawnNamed("Moss");
  NetClient other(world);
  Join(client);
  Join(other);
  Ref<NetObject> own = SpawnNamed("Bark", &Connection());
  Run();
  EXPECT_EQ(client.Objects().size() + other.Objects().size(), 1u);
  server.Show(*nobodys, Connection(1));
  server.SetOwner(*own, &Connection(1));
  server.Rebuild(*own);
  Run();
  EXPECT_EQ(client.Objects().size(), 0u);
  EXPECT_EQ(other.Objects().size(), 2u);
}

TEST_F(NetObjectTest, RefusesOtherVersions) {
  RegisterNetMessages<Newer>();
  ASSERT_TRUE(client.Start(MakeMemoryTransport(), "", server.port()));
  world.Frame(0.05);  // the client sends its first message
  NetMessage changed = NetRegistry::Messages()[NetRegistry::NumberOf(typeid(Newer))];
  changed.form += "another field";
  NetRegistry::Add(changed);
  ExpectLog("Refused a client: it speaks version 1.");
  ExpectLog("The server refuses this client: it speaks version 1.");
  Run();
  EXPECT_FALSE(client.IsActive());
  EXPECT_TRUE(client.failure().starts_with("it speaks version")) << client.failure();
  EXPECT_TRUE(server.Connections().empty());
}

TEST(NetRegistry, TellsFormsApart) {
  auto form = []<class T>(T) {
    std::string text;
    AppendForm<T>(text);
    return text;
  };
  EXPECT_NE(form(Vec2()), form(Vec3()));
  EXPECT_NE(form(std::array<int, 2>()), form(std::array<int, 3>()));
}

TEST(NetRegistry, FindsReadersAndWritersThatDisagree) {
  HeroTemplate();
  RegisterNetMessages<Lopsided>();
  std::string names = NetRegistry::Disagreeing();
  EXPECT_EQ(names.find("Chat"), std::string::npos) << names;
  EXPECT_EQ(names.find("Hero"), std::string::npos) << names;
  EXPECT_NE(names.find("Lopsided"), std::string::npos) << names;
}

struct Party : NetManager {
  static inline std::string story;
  void OnClientConnect() override { story += "connected "; }
  void OnClientDisconnect() override { story += Role().clientActive ? "active? " : "disconnected "; }
  void OnClientStop() override { story += "stopped "; }
  COMPONENT(Party, NetManager)
};

struct NetManagerTest : testing::Test {
  World world;
  Template hero = HeroTemplate();
  NetServer server{world};
  Party* party = nullptr;

  NetManagerTest() {
    RegisterClasses<Party>();
    party = &world.Create("Party")->Add<Party>();
    party->makeTransport = [] { return MakeMemoryTransport(); };
    Party::story.clear();
  }
  void Run() {
    for (int i = 0; i < 3; i++) world.Frame(0.05);
  }
  static std::string Story() { return std::exchange(Party::story, ""); }
};

TEST_F(NetManagerTest, TellsOfEveryEndTwiceAndInOrder) {
  auto join = [&] {
    party->port = server.port();
    EXPECT_TRUE(party->StartClient());
    EXPECT_FALSE(party->StartClient());
    Run();
    EXPECT_TRUE(Role().clientConnected && !Role().clientReady);
  };
  party->port = 1;
  party->StartClient();
  Run();
  EXPECT_EQ(Story(), "disconnected stopped ") << "nobody answered";

  ASSERT_TRUE(server.Start(MakeMemoryTransport(), 0));
  join();
  party->StopClient();
  party->StopClient();
  EXPECT_EQ(Story(), "connected disconnected stopped ") << "inside the call";
  join();
  party->client().Disconnect();
  Run();
  EXPECT_EQ(Story(), "connected disconnected stopped ") << "asked for";
  join();
  server.Connections().front()->Disconnect();
  Run();
  EXPECT_EQ(Story(), "connected disconnected stopped ") << "by the server";
  join();
  server.Stop();
  Run();
  EXPECT_EQ(Story(), "connected disconnected stopped ") << "the server is gone";
  EXPECT_FALSE(Role().clientActive || Role().clientConnected || Role().serverActive);
}

TEST_F(NetManagerTest, GivesUpAServerThatNeverSaysWelcome) {
  std::unique_ptr<Transport> mute = MakeMemoryTransport();
  ASSERT_TRUE(mute->Listen(0));
  party->port = mute->port();
  party->client().maxSecondsToConnect = 2;
  ExpectLog("the server doesn't answer");
  party->StartClient();
  for (int i = 0; i < 39; i++) world.Frame(0.05);
  EXPECT_EQ(Story(), "");
  for (int i = 0; i < 3; i++) world.Frame(0.05);
  EXPECT_EQ(Story(), "disconnected stopped ");
  EXPECT_TRUE(party->StartClient()) << "the next attempt is a real one";
  party->StopClient();
}

TEST_F(NetManagerTest, DropsAClientThatSendsMostlyRubbish) {
  ASSERT_TRUE(server.Start(MakeMemoryTransport(), 0));
  std::unique_ptr<Transport> peer = MakeMemoryTransport();
  ASSERT_TRUE(peer->Connect("", server.port()));
  TransportEvent event;
  ExpectLog("Dropped a message of a client");
  ExpectLog("mostly rubbish");
  size_t before = LoggedLines().size();
  bool dropped = false;
  for (int i = 0; i < 300 && !dropped; i++) {
    uint8_t rubbish[] = {1, 99};
    while (peer->Next(event)) dropped |= event.kind == TransportEvent::Disconnected;
    if (!dropped) peer->Send(event.peer, rubbish);
    world.Frame(0.01);
  }
  EXPECT_TRUE(dropped);
  EXPECT_LT(LoggedLines().size() - before, 40u) << "and it fills no log";
}

TEST_F(NetManagerTest, DropsAClientThatNeverSaysHello) {
  ASSERT_TRUE(server.Start(MakeMemoryTransport(), 0));
  party->port = server.port();
  party->StartClient();
  std::unique_ptr<Transport> silent = MakeMemoryTransport();
  ASSERT_TRUE(silent->Connect("", server.port()));
  bool isDropped = false;
  double seconds = 0;
  for (; seconds < 20 && !isDropped; seconds += 0.1) {
    world.Frame(0.1);
    for (TransportEvent event; silent->Next(event);) isDropped |= event.kind == TransportEvent::Disconnected;
  }
  EXPECT_NEAR(seconds, 10, 0.5);
  EXPECT_EQ(server.Connections().size(), 1u) << "whoever plays stays";
  party->StopClient();
}

TEST_F(NetManagerTest, IsOneAndStays) {
  EXPECT_EQ(NetManager::Instance(), party);
  Ref<Object> second = world.Create("Party");
  second->Add<Party>();
  EXPECT_FALSE(second);
  EXPECT_TRUE(world.SceneRoots().empty()) << "it survives scenes";
}

TEST_F(NetManagerTest, HostsAGameWithSharedObjects) {
  party->port = 0;
  ASSERT_TRUE(party->StartHost());
  Run();
  party->client().Ready();
  Run();
  Hero::story.clear();
  EXPECT_TRUE(Role().serverActive && Role().clientReady);
  Ref<NetObject> moss = party->server().Spawn(hero, party->server().Connections().front());
  Run();
  EXPECT_EQ(party->client().Find(moss->netId()), moss.Get());
  moss->Command(&Hero::Heal, 2);
  Run();
  Run();
  moss->ToAll(&Hero::Show, "shown", 1);
  Run();
  EXPECT_EQ(Hero::story, "create() start local health=12 shown1 ");
  party->StopServer();
  Run();
  EXPECT_TRUE(Hero::story.ends_with("stop ")) << Hero::story;
  EXPECT_EQ(Story(), "connected disconnected stopped ");
}
}  // namespace
