// Network objects compared with the bare transport, a full server, and the way into a battle.
#include <benchmark/benchmark.h>
#include <thread>

#include "engine/net/NetClasses.h"
#include "engine/net/NetManager.h"
#include "engine/net/NetState.h"
#include "engine/objects/TemplateData.h"

namespace {
struct Words {  // takes 64 bytes in the network
  int number = 0;
  Bytes payload = Bytes(56);
  DESCRIBE(Words, Nothing, FIELDS(number, payload))
};

/// Has as many synchronised values as a monster in a battle.
class Fighter : public NetObject {
 public:
  Synced<int> playerNumber, teamNumber, maxHP, target;
  Synced<float> timeScale{1};
  int room = 0;
  COMPONENT(Fighter, NetObject, SYNCED(playerNumber, teamNumber, maxHP, target, timeScale))
};

Template FighterTemplate() {
  RegisterNetObjects<Fighter>();
  RegisterNetMessages<Words>();
  static const Template fighter = ReadTemplate("Fighter Fighter\n", "Fighter");
  return fighter;
}

PeerId WaitForPeer(Transport& waiting, Transport& other) {
  TransportEvent event;
  while (true) {
    other.Next(event);
    if (waiting.Next(event) && event.kind == TransportEvent::Connected) return event.peer;
  }
}
constexpr int s_batch = 1000;
}  // namespace

static void MessagesOverTheBareTransport(benchmark::State& state) {
  auto server = MakeUdpTransport();
  auto client = MakeUdpTransport();
  server->Listen(0);
  client->Connect("127.0.0.1", server->port());
  PeerId peer = WaitForPeer(*client, *server);
  Bytes message(64);
  for (auto _ : state) {
    for (int i = 0; i < s_batch; i++) client->Send(peer, message);
    for (int got = 0; got < s_batch;) {
      TransportEvent event;
      client->Next(event);
      while (server->Next(event)) got += event.kind == TransportEvent::Received;
    }
  }
  state.SetItemsProcessed(state.iterations() * s_batch);
}
BENCHMARK(MessagesOverTheBareTransport)->UseRealTime();

namespace {
struct Pair {
  World world;
  Template fighter = FighterTemplate();
  NetServer server{world};
  NetClient client{world};

  Pair() {
    server.Start(MakeUdpTransport(), 0);
    client.RegisterTemplate(fighter);
    client.connected.Connect(client, [this] { client.Ready(); });
  }
  void Join() {
    client.Start(MakeUdpTransport(), "127.0.0.1", server.port());
    while (!client.IsReady()) world.Frame(0.001);
  }
};
}  // namespace

static void MessagesThroughTheLibrary(benchmark::State& state) {
  Pair pair;
  pair.Join();
  int got = 0;
  pair.server.Handle<Words>(pair.server, [&](NetConnection&, const Words&) { got++; });
  Words words;
  for (auto _ : state) {
    for (int i = 0; i < s_batch; i++) pair.client.Send(words);
    for (got = 0; got < s_batch;) pair.world.Frame(0.001);
  }
  state.SetItemsProcessed(state.iterations() * s_batch);
}
BENCHMARK(MessagesThroughTheLibrary)->UseRealTime();

/// The time from the first datagram until the client has a battle, two players and ten monsters. It goes over the loopback,
/// without pauses between frames.
static void JoinABattle(benchmark::State& state) {
  Pair pair;
  for (int i = 0; i < 13; i++) pair.server.Spawn(pair.fighter);
  uint64_t bytes = 0;
  for (auto _ : state) {
    pair.Join();
    while (pair.client.Objects().size() < 13) pair.world.Frame(0.001);
    bytes = pair.client.Statistics().bytesReceived;
    pair.client.Stop();
  }
  state.counters["bytes"] = double(bytes);
}
BENCHMARK(JoinABattle)->UseRealTime()->Unit(benchmark::kMicrosecond);

static void DeltaOfAMonster(benchmark::State& state) {
  Pair pair;
  Ref<NetObject> object = pair.server.Spawn(pair.fighter);
  Fighter& fighter = static_cast<Fighter&>(*object);
  size_t bytes = 0;
  for (auto _ : state) {
    fighter.target = fighter.target + 1;
    ByteWriter changes;
    WriteChanges(fighter, TakeDirty(fighter), changes);
    Outbox outbox;
    outbox.Add(NetMessageBytes(NetKind::State, SmallNumber{fighter.netId()}, RawBytes{changes.bytes()}));
    bytes = outbox.packet().size();
  }
  state.counters["bytes"] = double(bytes);
}
BENCHMARK(DeltaOfAMonster);

namespace {
class Rooms : public Interest {
 public:
  std::map<const NetConnection*, int> rooms;
  bool Sees(const NetConnection& client, const NetObject& object) override {
    return rooms[&client] == static_cast<const Fighter&>(object).room;
  }
  void AddObservers(const NetObject&, std::vector<NetConnection*>&) override {}
  COMPONENT(Rooms, Interest)
};

/// 200 clients without a world. They connect, and ignore what they get.
void RunGuests(uint16_t port, std::atomic<bool>& stop) {
  std::vector<std::unique_ptr<Transport>> guests;
  for (int i = 0; i < 200; i++) {
    guests.push_back(MakeUdpTransport());
    guests.back()->Connect("127.0.0.1", port);
  }
  Outbox hello;
  hello.Add(NetMessageBytes(NetKind::Hello, netProtocol, NetRegistry::Version()));
  hello.Add(NetMessageBytes(NetKind::Ready));
  while (!stop) {
    TransportEvent event;
    for (auto& guest : guests)
      while (guest->Next(event))
        if (event.kind == TransportEvent::Connected) guest->Send(event.peer, hello.packet());
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}
}  // namespace

/// One second of a server with 100 rooms. Each has two players and ten monsters, which all change ten times in 60 frames. Only
/// the server's time is measured: 100 ms are a tenth of a core.
static void SecondOfAFullServer(benchmark::State& state) {
  World world;
  Template fighter = FighterTemplate();
  RegisterClasses<Rooms>();
  NetServer server(world);
  server.Start(MakeUdpTransport(), 0);
  Rooms& rooms = world.Create("Rooms")->Add<Rooms>();
  server.interest = &rooms;
  int joined = 0;
  server.connected.Connect(server, [&](NetConnection& client) { rooms.rooms[&client] = joined++ / 2; });
  std::vector<Ref<NetObject>> fighters;
  for (int i = 0; i < 100 * 12; i++)
    fighters.push_back(server.Spawn(fighter, nullptr, [&](NetObject& object) { static_cast<Fighter&>(object).room = i / 12; }));

  std::atomic<bool> stop = false;
  std::thread guests([&, port = server.port()] { RunGuests(port, stop); });
  while (joined < 200) world.Frame(0.001);
  int step = 0;
  for (auto _ : state) {
    for (int frame = 0; frame < 60; frame++) {
      if (frame % 6 == 0)
        for (auto& object : fighters) static_cast<Fighter&>(*object).target = ++step;
      world.Frame(1 / 60.0);
      state.PauseTiming();
      std::this_thread::sleep_for(std::chrono::milliseconds(2));  // the clients need real time to answer
      state.ResumeTiming();
    }
  }
  state.counters["kB/s a client"] = double(server.Connections().front()->Statistics().bytesSent) / 200 / 20 / 1000;
  stop = true;
  guests.join();
}
BENCHMARK(SecondOfAFullServer)->Unit(benchmark::kMillisecond)->Iterations(20);
