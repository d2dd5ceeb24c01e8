#include "localworld/matches/LocalGameServer.h"

#include "engine/net/NetClient.h"
#include "engine/testing/Testing.h"
#include "game/data/TestGameData.h"
#include "localworld/TestWorld.h"

namespace {
/// Lets a player join a battle with a ticket. Client and server are both in this process.
struct GameServerTest : testing::Test {
  TestGameData data;
  World world;
  TestWorld services;
  LocalGameServer server{world, services->matchmaker, services->backend, 0, MakeMemoryTransport()};
  NetClient client{world};
  std::string own = services->backend.players.Create().id, other = services->backend.players.Create().id;
  std::string story;

  void Join(std::string ticket) {
    story.clear();
    for (const char* shown : {"Prefabs/Battle", "Prefabs/Player", "Prefabs/Monster"})
      client.RegisterTemplate(Assets().Now<TemplateData>(shown));
    client.connected.Connect(client, [this, ticket] {
      client.Ready();
      client.Send(JoinMessage{1, ticket, "", false});
    });
    client.Handle<JoinMessage>(client,
                               [this](const JoinMessage& answer) { story += "joined " + answer.matchmakingTicket + " "; });
    client.Handle<RoomDisconnectMessage>(client, [this](const RoomDisconnectMessage& message) {
      story += message.reason == RoomDisconnectMessage::ENDED ? "ended " : "? ";
    });
    client.disconnected.Connect(client, [this] { story += "disconnected"; });
    client.Start(MakeMemoryTransport(), "127.0.0.1", server.port());
    Pass(1);
  }
  void Pass(double seconds) {
    for (int i = 0; i < 10; i++) world.Frame(seconds / 10);
  }
};
}  // namespace

TEST_F(GameServerTest, ARoomEndsWithAWord) {
  Join(own);
  Pass(18);
  EXPECT_EQ(story, "joined " + own + " ") << "the battle goes on";
  server.EndRooms(true);
  Pass(1);
  EXPECT_EQ(story, "joined " + own + " ended disconnected");
}

TEST_F(GameServerTest, ALineCanBreakWithoutAWord) {
  Join(own);
  server.EndRooms(false);
  Pass(1);
  EXPECT_EQ(story, "joined " + own + " disconnected");
}

TEST_F(GameServerTest, WhoIsInComesInNoMore) {
  Join(own);
  for (const std::string& ticket : {own, other}) client.Send(JoinMessage{1, ticket, "", false});
  Pass(1);
  EXPECT_EQ(story, "joined " + own + " ");
}

TEST_F(GameServerTest, MadeUpTicketsOpenNothing) {
  Join("abc");
  EXPECT_EQ(story, "ended disconnected");
}
