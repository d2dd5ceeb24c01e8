// Connects a client with a server, and plays a script. Some of its steps change packets on their way. Each byte of the input is a
// step.
#include "engine/base/Random.h"
#include "engine/net/NetTesting.h"

namespace {
/// The input, byte by byte. After its end come zeros.
struct Script {
  std::span<const uint8_t> bytes;
  uint8_t Next() {
    if (bytes.empty()) return 0;
    uint8_t byte = bytes.front();
    bytes = bytes.subspan(1);
    return byte;
  }
};

/// Changes the next packet that arrives if the script asks for it.
class Spoiling : public Transport {
 public:
  Spoiling(Script& script, int& spoil) : m_script(script), m_spoil(spoil) {}
  bool Listen(uint16_t port) override { return m_line->Listen(port); }
  uint16_t port() const override { return m_line->port(); }
  bool Connect(const std::string& address, uint16_t port) override { return m_line->Connect(address, port); }
  void Send(PeerId peer, std::span<const uint8_t> packet) override { m_line->Send(peer, packet); }
  void Disconnect(PeerId peer) override { m_line->Disconnect(peer); }
  void Flush() override { m_line->Flush(); }
  std::string AddressOf(PeerId peer) const override { return m_line->AddressOf(peer); }
  LineStatistics Statistics(PeerId peer) const override { return m_line->Statistics(peer); }
  bool Next(TransportEvent& event) override {
    if (!m_line->Next(event)) return false;
    if (event.kind != TransportEvent::Received || m_spoil == 0) return true;
    m_packet.assign(event.packet.begin(), event.packet.end());
    Spoil(std::exchange(m_spoil, 0));
    event.packet = m_packet;
    return true;
  }

 private:
  void Spoil(int how) {
    size_t place = m_packet.empty() ? 0 : m_script.Next() % m_packet.size();
    if (how == 1 && !m_packet.empty()) m_packet[place] = m_script.Next();
    if (how == 2) m_packet.resize(place);
    if (how != 3) return;
    m_packet.resize(m_script.Next() % 64);  // the script's bytes replace the packet
    for (uint8_t& byte : m_packet) byte = m_script.Next();
  }

  Script& m_script;
  int& m_spoil;
  std::unique_ptr<Transport> m_line = MakeMemoryTransport();
  Bytes m_packet;
};

struct Session {
  Script script;
  int spoil = 0;
  World world;
  Template hero = HeroTemplate();
  NetServer server{world};
  NetClient client{world};

  explicit Session(std::span<const uint8_t> bytes) : script{bytes} {
    server.Start(std::make_unique<Spoiling>(script, spoil), 0);
    Join(client);
    server.Handle<Chat>(server, [](NetConnection& from, const Chat& chat) { from.Send(chat); });
    client.Handle<Chat>(client, [](const Chat& chat) { Hero::Say(chat.text); });
  }
  void Join(NetClient& joining) {
    joining.RegisterTemplate(hero);
    joining.connected.Connect(joining, [&joining] { joining.Ready(); });
    joining.Start(std::make_unique<Spoiling>(script, spoil), "", server.port());
    for (int i = 0; i < 6; i++) world.Frame(0.05);
  }
  Hero* Pick(const std::vector<NetObject*>& objects) {
    return objects.empty() ? nullptr : dynamic_cast<Hero*>(objects[script.Next() % objects.size()]);
  }
  std::vector<NetObject*> Spawned() const {
    std::vector<NetObject*> objects;
    for (Hero* hero : world.All<Hero>())
      if (server.Find(hero->netId()) == hero) objects.push_back(hero);
    return objects;
  }

  void Step(uint8_t step) {
    std::vector<NetConnection*> connections = server.Connections();
    Hero* ours = Pick(Spawned());
    Hero* theirs = Pick(client.Objects());
    std::string text(script.Next() % 8, 'x');
    switch (step % 10) {
      case 0: world.Frame(0.05); break;
      case 1: server.Spawn(hero, connections.empty() ? nullptr : connections.front()); break;
      case 2: ours ? void(ours->title = text) : void(); break;
      case 3: ours ? ours->ToAll(&Hero::Show, text, 1) : void(); break;
      case 4: ours ? server.Despawn(*ours) : void(); break;
      case 5: theirs ? theirs->Command(&Hero::Heal, 1) : void(); break;
      case 6: client.Send(Chat{1, text}); break;
      default: spoil = step % 10 - 6; break;
    }
  }
};
}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  Session session({data, size});
  while (!session.script.bytes.empty()) session.Step(session.script.Next());
  session.spoil = 0;
  Hero::story.clear();

  NetClient late(session.world);  // whatever has happened, the server must still accept clients
  session.Join(late);
  if (late.Objects().size() != session.Spawned().size()) std::abort();
  return 0;
}
