#include <deque>
#include <map>
#include <vector>

#include "engine/base/Time.h"
#include "engine/net/Transport.h"

namespace {
class MemoryTransport;
std::map<uint16_t, MemoryTransport*>& Listeners() {
  static std::map<uint16_t, MemoryTransport*> listeners;
  return listeners;
}

class MemoryTransport : public Transport {
 public:
  explicit MemoryTransport(double delay) : m_delay(delay) {}
  ~MemoryTransport() override {
    while (!m_lines.empty()) Cut(m_lines.begin()->first);
    if (m_port) Listeners().erase(m_port);
  }

  bool Listen(uint16_t port) override {
    auto& listeners = Listeners();
    if (port == 0) port = uint16_t(listeners.empty() ? 1 : listeners.rbegin()->first + 1);
    if (m_port != 0 || !listeners.emplace(port, this).second) return false;
    m_port = port;
    return true;
  }
  uint16_t port() const override { return m_port; }
  bool Connect(const std::string&, uint16_t port) override {
    PeerId here = m_nextId++;
    auto found = Listeners().find(port);
    if (found == Listeners().end()) {
      Arrive({TransportEvent::Disconnected, here, {}});
      return true;
    }
    MemoryTransport& other = *found->second;
    PeerId there = other.m_nextId++;
    m_lines[here] = {&other, there};
    other.m_lines[there] = {this, here};
    Arrive({TransportEvent::Connected, here, {}});
    other.Arrive({TransportEvent::Connected, there, {}});
    return true;
  }

  void Send(PeerId peer, std::span<const uint8_t> packet) override {
    if (auto line = m_lines.find(peer); line != m_lines.end())
      line->second.transport->Arrive({TransportEvent::Received, line->second.peer, packet});
  }
  void Disconnect(PeerId peer) override {
    if (!m_lines.contains(peer)) return;
    Cut(peer);
    Arrive({TransportEvent::Disconnected, peer, {}});
  }
  void Flush() override {}

  bool Next(TransportEvent& event) override {
    if (m_arriving.empty() || m_arriving.front().time > Time().real) return false;
    m_current = std::move(m_arriving.front());
    m_arriving.pop_front();
    event = {m_current.kind, m_current.peer, m_current.packet};
    return true;
  }
  std::string AddressOf(PeerId) const override { return "this process"; }
  LineStatistics Statistics(PeerId) const override { return {int(2000 * m_delay)}; }

 private:
  struct Line {
    MemoryTransport* transport;
    PeerId peer;
  };
  struct Arriving {
    double time;
    TransportEvent::Kind kind;
    PeerId peer;
    std::vector<uint8_t> packet;
  };
  void Arrive(const TransportEvent& event) {
    m_arriving.push_back({Time().real + m_delay, event.kind, event.peer, {event.packet.begin(), event.packet.end()}});
  }
  /// Ends the connection, and tells only the other side.
  void Cut(PeerId peer) {
    Line line = m_lines[peer];
    m_lines.erase(peer);
    line.transport->m_lines.erase(line.peer);
    line.transport->Arrive({TransportEvent::Disconnected, line.peer, {}});
  }

  double m_delay;
  uint16_t m_port = 0;
  PeerId m_nextId = 1;
  std::map<PeerId, Line> m_lines;
  std::deque<Arriving> m_arriving;
  Arriving m_current{};
};
}  // namespace

std::unique_ptr<Transport> MakeMemoryTransport(double delay) { return std::make_unique<MemoryTransport>(delay); }
