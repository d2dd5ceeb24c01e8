#include <enet/enet.h>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include "engine/base/Find.h"
#include "engine/base/OutsideTalk.h"
#include "engine/net/Transport.h"

namespace {
constexpr size_t s_maxPeers = 1000;
constexpr size_t s_maxPacket = 1024 * 1024;
constexpr uint32_t s_silenceMs = 15'000;  // if a peer confirms nothing for so long, the connection has ended

class UdpTransport : public Transport {
 public:
  UdpTransport() {
    static const bool ready = enet_initialize() == 0;
    if (!ready) throw std::runtime_error("no network");
  }
  ~UdpTransport() override {
    for (auto& [id, peer] : m_peers) enet_peer_disconnect_now(peer, 0);
    ForgetPacket();
    if (m_host) enet_host_destroy(m_host);
  }

  bool Listen(uint16_t port) override {
    ENetAddress address{ENET_HOST_TO_NET_32(0x7f000001), port};
    return Start(&address, s_maxPeers);
  }
  uint16_t port() const override { return m_host ? m_host->address.port : 0; }
  bool Connect(const std::string& address, uint16_t port) override {
    ENetAddress to{0, port};
    if (enet_address_set_host_ip(&to, address.c_str()) != 0 || !Start(nullptr, 1)) return false;
    NoteOutsideTalk(address);
    ENetPeer* peer = enet_host_connect(m_host, &to, 1, 0);
    if (peer) Enter(*peer);
    return peer != nullptr;
  }

  void Send(PeerId id, std::span<const uint8_t> packet) override {
    ENetPeer* peer = Find(id);
    if (!peer) return;
    ENetPacket* copy = enet_packet_create(packet.data(), packet.size(), ENET_PACKET_FLAG_RELIABLE);
    if (enet_peer_send(peer, 0, copy) != 0) enet_packet_destroy(copy);
  }
  void Disconnect(PeerId id) override {
    if (ENetPeer* peer = Find(id)) enet_peer_disconnect_later(peer, 0);
  }
  void Flush() override {
    if (m_host) enet_host_flush(m_host);
  }

  bool Next(TransportEvent& out) override {
    ForgetPacket();
    ENetEvent event;
    while (m_host && enet_host_service(m_host, &event, 0) > 0) {
      out = {};
      switch (event.type) {
        case ENET_EVENT_TYPE_CONNECT:
          out.kind = TransportEvent::Connected;
          out.peer = Enter(*event.peer);
          return true;
        case ENET_EVENT_TYPE_RECEIVE:
          m_packet = event.packet;
          out = {TransportEvent::Received, IdOf(*event.peer), {m_packet->data, m_packet->dataLength}};
          return true;
        case ENET_EVENT_TYPE_DISCONNECT:
          out = {TransportEvent::Disconnected, IdOf(*event.peer), {}};
          m_peers.erase(out.peer);
          event.peer->data = nullptr;
          return true;
        case ENET_EVENT_TYPE_NONE: break;
      }
    }
    for (auto& [id, peer] : m_peers) StayQuick(*peer);
    return false;
  }

  std::string AddressOf(PeerId id) const override {
    char text[32] = "";
    ENetPeer* peer = Find(id);
    if (!peer || enet_address_get_host_ip(&peer->address, text, sizeof text) != 0) return {};
    return std::string(text) + ":" + std::to_string(peer->address.port);
  }
  LineStatistics Statistics(PeerId id) const override {
    ENetPeer* peer = Find(id);
    if (!peer) return {};
    return {int(peer->roundTripTime), m_host->totalSentData, m_host->totalReceivedData};
  }

 private:
  bool Start(const ENetAddress* address, size_t peers) {
    if (m_host) return false;
    m_host = enet_host_create(address, peers, 1, 0, 0);
    if (m_host) m_host->maximumPacketSize = s_maxPacket;
    return m_host != nullptr;
  }
  PeerId Enter(ENetPeer& peer) {
    if (PeerId known = IdOf(peer)) return known;
    PeerId id = m_nextId++;
    peer.data = reinterpret_cast<void*>(uintptr_t(id));
    m_peers[id] = &peer;
    enet_peer_timeout(&peer, 0, s_silenceMs, s_silenceMs);
    return id;
  }
  static PeerId IdOf(const ENetPeer& peer) { return PeerId(reinterpret_cast<uintptr_t>(peer.data)); }
  ENetPeer* Find(PeerId id) const { return ValueOr(m_peers, id); }
  /// After each loss ENet waits twice as long before it sends again, and all later packets wait, too. In a game it is better not
  /// to wait longer.
  static void StayQuick(ENetPeer& peer) {
    uint32_t pace = peer.roundTripTime + 4 * peer.roundTripTimeVariance;
    for (ENetListIterator place = enet_list_begin(&peer.sentReliableCommands); place != enet_list_end(&peer.sentReliableCommands);
         place = enet_list_next(place)) {
      auto& command = *reinterpret_cast<ENetOutgoingCommand*>(place);
      command.roundTripTimeout = std::min(command.roundTripTimeout, pace);
    }
  }
  void ForgetPacket() {
    if (m_packet) enet_packet_destroy(std::exchange(m_packet, nullptr));
  }

  ENetHost* m_host = nullptr;
  ENetPacket* m_packet = nullptr;  // the packet that was returned last
  std::unordered_map<PeerId, ENetPeer*> m_peers;
  PeerId m_nextId = 1;
};
}  // namespace

std::unique_ptr<Transport> MakeUdpTransport() { return std::make_unique<UdpTransport>(); }
