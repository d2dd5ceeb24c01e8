// The functions below replace those of ENet with the same names, which open sockets and tell the time.
#include "engine/net/SimulatedUdp.h"

#include <deque>
#include <dlfcn.h>
#include <enet/enet.h>
#include <map>
#include <vector>

namespace {
struct Datagram {
  uint16_t from;
  std::vector<char> data;
};
struct Simulation {
  LineLuck luck;
  double seconds = 1;
  int datagrams = 0;
  uint16_t nextPort = 1000;
  std::map<ENetSocket, uint16_t> sockets = {};  // a socket's number is its first port
  std::map<uint16_t, std::multimap<double, Datagram>> arriving = {};
};
std::unique_ptr<Simulation> s_simulation;

/// ENet's own function with this name, for tests with real sockets.
template <class F> F* Real(const char* name) { return reinterpret_cast<F*>(dlsym(RTLD_NEXT, name)); }
}  // namespace

SimulatedUdp::SimulatedUdp(const BadLine& line) { s_simulation.reset(new Simulation{LineLuck(line)}); }
SimulatedUdp::~SimulatedUdp() { s_simulation.reset(); }
void SimulatedUdp::Advance(double seconds) { s_simulation->seconds += seconds; }
int SimulatedUdp::datagrams() const { return s_simulation->datagrams; }

extern "C" {
enet_uint32 enet_time_get() {
  if (!s_simulation) return Real<decltype(enet_time_get)>("enet_time_get")();
  return enet_uint32(s_simulation->seconds * 1000);
}
ENetSocket enet_socket_create(ENetSocketType type) {
  if (!s_simulation) return Real<decltype(enet_socket_create)>("enet_socket_create")(type);
  uint16_t port = s_simulation->nextPort++;
  s_simulation->sockets[port] = port;
  return port;
}
int enet_socket_bind(ENetSocket socket, const ENetAddress* address) {
  if (!s_simulation) return Real<decltype(enet_socket_bind)>("enet_socket_bind")(socket, address);
  if (address && address->port) s_simulation->sockets[socket] = address->port;
  return 0;
}
int enet_socket_get_address(ENetSocket socket, ENetAddress* address) {
  if (!s_simulation) return Real<decltype(enet_socket_get_address)>("enet_socket_get_address")(socket, address);
  *address = {ENET_HOST_TO_NET_32(0x7f000001), s_simulation->sockets[socket]};
  return 0;
}
int enet_socket_set_option(ENetSocket socket, ENetSocketOption option, int value) {
  if (!s_simulation) return Real<decltype(enet_socket_set_option)>("enet_socket_set_option")(socket, option, value);
  return 0;
}
void enet_socket_destroy(ENetSocket socket) {
  if (!s_simulation) return Real<decltype(enet_socket_destroy)>("enet_socket_destroy")(socket);
  s_simulation->arriving.erase(s_simulation->sockets[socket]);
  s_simulation->sockets.erase(socket);
}
int enet_socket_wait(ENetSocket socket, enet_uint32* condition, enet_uint32 limit) {
  if (!s_simulation) return Real<decltype(enet_socket_wait)>("enet_socket_wait")(socket, condition, limit);
  *condition = ENET_SOCKET_WAIT_NONE;
  return 0;
}
int enet_socket_send(ENetSocket socket, const ENetAddress* address, const ENetBuffer* buffers, size_t count) {
  if (!s_simulation) return Real<decltype(enet_socket_send)>("enet_socket_send")(socket, address, buffers, count);
  Datagram datagram{s_simulation->sockets[socket], {}};
  for (size_t i = 0; i < count; i++) {
    auto* data = static_cast<const char*>(buffers[i].data);
    datagram.data.insert(datagram.data.end(), data, data + buffers[i].dataLength);
  }
  s_simulation->datagrams++;
  for (double delay : s_simulation->luck.Arrivals())
    s_simulation->arriving[address->port].emplace(s_simulation->seconds + delay, datagram);
  return int(datagram.data.size());
}
int enet_socket_receive(ENetSocket socket, ENetAddress* address, ENetBuffer* buffers, size_t count) {
  if (!s_simulation) return Real<decltype(enet_socket_receive)>("enet_socket_receive")(socket, address, buffers, count);
  auto& arriving = s_simulation->arriving[s_simulation->sockets[socket]];
  if (arriving.empty() || arriving.begin()->first > s_simulation->seconds) return 0;
  Datagram datagram = std::move(arriving.begin()->second);
  arriving.erase(arriving.begin());
  *address = {ENET_HOST_TO_NET_32(0x7f000001), datagram.from};
  std::copy(datagram.data.begin(), datagram.data.end(), static_cast<char*>(buffers[0].data));
  return int(datagram.data.size());
}
}
