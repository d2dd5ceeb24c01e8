// A long game with a very bad connection: 250 to 350 ms in each direction, and of ten datagrams one is lost and one comes twice.
#include <malloc.h>

#include "engine/base/Time.h"
#include "engine/net/NetTesting.h"
#include "engine/net/SimulatedUdp.h"
#include "engine/testing/Testing.h"

namespace {
/// Gets numbers that count up. It notes a mistake if one is missing, comes twice or in the wrong order.
struct Ear {
  int last = 0;
  int mistakes = 0;
  double heardAt = 0;
  double longestSilence = 0;
  void Hear(int number) {
    mistakes += number != std::exchange(last, number) + 1;
    if (number > 1) longestSilence = std::max(longestSilence, Time().real - heardAt);
    heardAt = Time().real;
  }
};

class Runner : public NetObject {
 public:
  Synced<int> place;
  Ear* ear = nullptr;
  void Step(int number) { ear->Hear(number); }
  void Tell(int number) { ear->Hear(number); }
  COMPONENT(Runner, NetObject, SYNCED(place) COMMANDS(Step) CALLS_TO_ALL(Tell))
};

struct Player {
  NetClient client;
  Ear fromServer;
  Ear onServer;
  int said = 0;
  Ref<NetObject> runner;  // the server's object
  explicit Player(World& world) : client(world) {}
  Runner& Copy() const { return dynamic_cast<Runner&>(*client.Find(runner->netId())); }
};

class Game {
 public:
  explicit Game(int seed) : m_network({.seed = seed, .delay = 0.25f, .jitter = 0.1f, .loss = 0.1f, .doubles = 0.1f}) {
    RegisterNetObjects<Runner>();
    RegisterNetMessages<Chat>();
    Template source = ReadTemplate("Runner Runner\n", "Runner");
    EXPECT_TRUE(m_server.Start(MakeUdpTransport(), 7777));
    m_server.Handle<Chat>(m_server, [this](NetConnection& from, const Chat& chat) {
      for (Player* player : players)
        if (player->runner->owner() == &from) player->onServer.Hear(chat.number);
    });
    for (Player* player : players) {
      player->client.RegisterTemplate(source);
      player->client.Handle<Chat>(player->client, [player](const Chat& chat) { player->fromServer.Hear(chat.number); });
      player->client.connected.Connect(player->client, [player] { player->client.Ready(); });
      EXPECT_TRUE(player->client.Start(MakeUdpTransport(), "127.0.0.1", 7777));
      Pass(10);
      player->runner = m_server.Spawn(source, m_server.Connections().back());
      Pass(10);
      static_cast<Runner&>(*player->runner).ear = &player->onServer;
    }
    for (Player* player : players)
      for (NetObject* object : player->client.Objects()) static_cast<Runner*>(object)->ear = &player->fromServer;
  }

  /// Lets time pass. Everybody moves in each frame, and says something twice a second, once with a message and once with a call.
  void Play(double seconds) {
    for (int frame = 0; frame < int(seconds * 20); frame++) {
      for (Player* player : players) static_cast<Runner&>(*player->runner).place = frame;
      if (frame % 10 == 0) Talk();
      Pass(0.05);
    }
  }
  void Pass(double seconds) {
    for (; seconds > 0.01; seconds -= 0.05) {
      m_network.Advance(0.05);
      m_world.Frame(0.05);
      for (Player* player : players)
        digest = digest * 31 + uint64_t(player->fromServer.last) + 7 * uint64_t(player->onServer.last);
    }
  }

  std::array<Player*, 2> players{&m_first, &m_second};
  int told = 0;
  uint64_t digest = 1;  // a hash of who has heard what in which frame

 private:
  void Talk() {
    told++;
    if (told % 2)
      m_server.SendToAll(Chat{told, "a few words"});
    else
      m_first.runner->ToAll(&Runner::Tell, told);
    for (Player* player : players) {
      player->said++;
      if (player->said % 2)
        player->client.Send(Chat{player->said, "some more"});
      else
        player->Copy().Command(&Runner::Step, player->said);
    }
  }

  SimulatedUdp m_network;
  World m_world;
  NetServer m_server{m_world};
  Player m_first{m_world};
  Player m_second{m_world};
};

TEST(NetHour, LosesNothingOverABadLine) {
  Game game(1);
  game.Play(600);
  size_t memory = mallinfo2().uordblks;
  game.Play(3000);
  EXPECT_LT(mallinfo2().uordblks, memory + 100'000) << "something piles up";
  game.Pass(20);
  for (Player* player : game.players) {
    EXPECT_EQ(player->fromServer.last, game.told);
    EXPECT_EQ(player->onServer.last, player->said);
    EXPECT_EQ(player->fromServer.mistakes + player->onServer.mistakes, 0);
    EXPECT_LT(std::max(player->fromServer.longestSilence, player->onServer.longestSilence), 5);
    EXPECT_EQ(player->Copy().place, static_cast<Runner&>(*player->runner).place);
  }
}

TEST(NetHour, RunsAlikeFromTheSameSeed) {
  auto play = [](int seed) {
    Game game(seed);
    game.Play(120);
    return game.digest;
  };
  EXPECT_EQ(play(5), play(5));
  EXPECT_NE(play(5), play(6));
}
}  // namespace
