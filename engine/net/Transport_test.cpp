#include "engine/net/Transport.h"

#include "engine/base/Time.h"
#include "engine/net/SimulatedUdp.h"
#include "engine/testing/Testing.h"

namespace {
/// Both kinds of transport must behave alike. Neither notices that time is simulated.
struct TransportTest : testing::TestWithParam<const char*> {
  SimulatedUdp network{{.seed = 2, .delay = 0.03f, .jitter = 0.02f, .loss = 0.1f, .doubles = 0.1f}};
  std::string story;

  std::unique_ptr<Transport> Make() const {
    return GetParam() == std::string("udp") ? MakeUdpTransport() : MakeMemoryTransport(0.03);
  }
  void Poll(Transport& transport, const char* name, PeerId& peer) {
    TransportEvent event;
    while (transport.Next(event)) {
      if (event.kind == TransportEvent::Connected) peer = event.peer;
      if (event.kind == TransportEvent::Received) story += std::string(event.packet.begin(), event.packet.end());
      if (event.kind == TransportEvent::Connected) story += std::string(name) + "+ ";
      if (event.kind == TransportEvent::Disconnected) story += std::string(name) + "- ";
    }
  }
  void Pass(double seconds) {
    for (double end = Time().real + seconds; Time().real < end;) {
      network.Advance(0.01);
      Time().Advance(0.01);
      Poll(*server, "server", client);
      if (guest) Poll(*guest, "guest", host);
    }
  }
  static std::span<const uint8_t> Packet(const std::string& text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
  }

  std::unique_ptr<Transport> server = Make();
  std::unique_ptr<Transport> guest = Make();
  PeerId client = 0;  // the server's id of the client
  PeerId host = 0;    // the client's id of the server
};

TEST_P(TransportTest, CarriesPacketsInTheirOrder) {
  ASSERT_TRUE(server->Listen(7000));
  ASSERT_TRUE(guest->Connect("127.0.0.1", 7000));
  Pass(2);
  EXPECT_TRUE(story == "server+ guest+ " || story == "guest+ server+ ") << story;

  story.clear();
  std::string expected;
  std::string large(20'000, 'x');
  for (int i = 0; i < 100; i++) {
    std::string packet = std::to_string(i) + (i % 30 == 7 ? large : " ");
    guest->Send(host, Packet(packet));
    expected += packet;
  }
  guest->Disconnect(host);
  Pass(20);
  EXPECT_TRUE(story.starts_with(expected)) << "all arrives before the end";
  story.erase(0, expected.size());
  EXPECT_TRUE(story == "server- guest- " || story == "guest- server- ") << story;
}

TEST_P(TransportTest, TellsOfEveryEnd) {
  ASSERT_TRUE(guest->Connect("127.0.0.1", 7000));
  Pass(20);
  EXPECT_EQ(story, "guest- ") << "nobody listens";

  guest = Make();
  ASSERT_TRUE(server->Listen(7000));
  ASSERT_TRUE(guest->Connect("127.0.0.1", 7000));
  Pass(2);
  story.clear();
  guest.reset();
  Pass(20);
  EXPECT_EQ(story, "server- ") << "the other side is gone";
}

TEST(UdpTransport, GivesUpASilentPeer) {
  SimulatedUdp network({.delay = 0.03f});
  std::unique_ptr<Transport> server = MakeUdpTransport(), guest = MakeUdpTransport();
  ASSERT_TRUE(server->Listen(7000));
  ASSERT_TRUE(guest->Connect("127.0.0.1", 7000));
  TransportEvent event;
  double silence = 0;  // seconds since the guest has heard from the server
  for (double now = 0; now < 40 && event.kind != TransportEvent::Disconnected; now += 0.05) {
    network.Advance(0.05);
    if (now < 5)
      while (server->Next(event)) continue;
    else
      silence += 0.05;
    while (guest->Next(event)) continue;
  }
  EXPECT_EQ(event.kind, TransportEvent::Disconnected);
  EXPECT_TRUE(silence > 10 && silence < 20) << silence;
}

INSTANTIATE_TEST_SUITE_P(All, TransportTest, testing::Values("udp", "memory"), [](auto& info) { return info.param; });
}  // namespace
