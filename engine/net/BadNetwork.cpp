#include "engine/net/BadNetwork.h"

#include <boost/asio.hpp>
#include <map>
#include <thread>

namespace asio = boost::asio;
using asio::ip::tcp;
using asio::ip::udp;
using boost::system::error_code;

namespace {
using Data = std::shared_ptr<std::vector<char>>;
using Clock = std::chrono::steady_clock;

/// What all connections of a BadNetwork share. Only its thread uses this.
struct Shared {
  asio::io_context context{1};
  BadLine line;
  LineLuck luck;
  int messages = 0;  // messages that the server has sent over all connections

  explicit Shared(const BadLine& l) : line(l), luck(l) {}
  void At(Clock::time_point time, std::function<void()> action) {
    auto timer = std::make_shared<asio::steady_timer>(context, time);
    timer->async_wait([timer, action = std::move(action)](error_code error) {
      if (!error) action();
    });
  }
  Clock::time_point In(double seconds) {
    return Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
  }
};

/// One direction of a connection. Whatever the delays are, messages stay in their order.
class Pump : public std::enable_shared_from_this<Pump> {
 public:
  Pump(Shared& shared, std::shared_ptr<tcp::socket> from, std::shared_ptr<tcp::socket> to, bool fromServer)
      : m_shared(shared), m_from(std::move(from)), m_to(std::move(to)), m_fromServer(fromServer) {}

  void Run() {
    m_from->async_read_some(asio::buffer(m_buffer), [self = shared_from_this()](error_code error, size_t size) {
      if (error) return self->Later([self] { self->Close(); });
      self->Receive(std::make_shared<std::vector<char>>(self->m_buffer.begin(), self->m_buffer.begin() + long(size)));
      self->Run();
    });
  }

 private:
  void Receive(Data data) {
    const BadLine& line = m_shared.line;
    int message = m_fromServer ? ++m_shared.messages : 0;
    if (line.silentFrom && message >= line.silentFrom) return;
    bool cut = line.cutAt && message == line.cutAt;
    if (cut) data->resize(data->size() / 2);
    Later([self = shared_from_this(), data, cut] {
      error_code ignored;
      asio::write(*self->m_to, asio::buffer(*data), ignored);
      if (cut) self->Close();
    });
  }
  void Later(std::function<void()> action) {
    m_free = std::max(m_free, m_shared.In(m_shared.luck.Delay()));
    m_shared.At(m_free, std::move(action));
  }
  void Close() {
    error_code ignored;
    m_from->close(ignored);
    m_to->close(ignored);
  }

  Shared& m_shared;
  std::shared_ptr<tcp::socket> m_from;
  std::shared_ptr<tcp::socket> m_to;
  bool m_fromServer;
  Clock::time_point m_free = Clock::now();  // when the latest message arrives
  std::array<char, 64 * 1024> m_buffer;
};

struct Connections {
  Shared& shared;
  tcp::acceptor acceptor;
  tcp::endpoint server;

  void Accept() {
    auto client = std::make_shared<tcp::socket>(shared.context);
    acceptor.async_accept(*client, [this, client](error_code error) {
      if (error) return;
      auto upstream = std::make_shared<tcp::socket>(shared.context);
      upstream->async_connect(server, [this, client, upstream](error_code error) {
        if (error) return;  // the client's connection is closed, too
        std::make_shared<Pump>(shared, client, upstream, false)->Run();
        std::make_shared<Pump>(shared, upstream, client, true)->Run();
      });
      Accept();
    });
  }
};

struct Datagrams {
  using Socket = std::shared_ptr<udp::socket>;
  Shared& shared;
  Socket front;
  udp::endpoint server;
  std::map<udp::endpoint, Socket> upstream = {};  // a socket for each client, so that the server can tell them apart
  udp::endpoint sender = {};
  std::array<char, 64 * 1024> buffer = {};

  void FromClients() {
    front->async_receive_from(asio::buffer(buffer), sender, [this](error_code error, size_t size) {
      if (error == asio::error::operation_aborted) return;
      Socket& socket = upstream[sender];
      if (!socket) {
        socket = std::make_shared<udp::socket>(shared.context, udp::endpoint(server.protocol(), 0));
        FromServer(socket, sender, std::make_shared<std::vector<char>>(64 * 1024));
      }
      if (!error) Pass(buffer.data(), size, socket, server);
      FromClients();
    });
  }
  void FromServer(Socket socket, udp::endpoint client, Data data) {
    socket->async_receive(asio::buffer(*data), [this, socket, client, data](error_code error, size_t size) {
      if (error == asio::error::operation_aborted) return;
      bool silent = !error && shared.line.silentFrom && ++shared.messages >= shared.line.silentFrom;
      if (!error && !silent) Pass(data->data(), size, front, client);
      FromServer(socket, client, data);
    });
  }
  void Pass(const char* bytes, size_t size, Socket socket, udp::endpoint to) {
    auto data = std::make_shared<std::vector<char>>(bytes, bytes + size);
    for (double seconds : shared.luck.Arrivals())
      shared.At(shared.In(seconds), [socket, to, data] {
        error_code ignored;
        socket->send_to(asio::buffer(*data), to, 0, ignored);
      });
  }
};
}  // namespace

struct BadNetwork::State : Shared {
  using Shared::Shared;
  std::unique_ptr<Connections> connections;
  std::unique_ptr<Datagrams> datagrams;
  std::thread thread;
};

BadNetwork::BadNetwork(Kind kind, const std::string& serverAddress, uint16_t serverPort, const BadLine& line, uint16_t port)
    : m_state(std::make_unique<State>(line)) {
  State& state = *m_state;
  asio::ip::address server = asio::ip::make_address(serverAddress);
  asio::ip::address here = asio::ip::address_v4::loopback();
  if (kind == Kind::Connections) {
    tcp::acceptor acceptor(state.context, tcp::endpoint(here, port));
    m_port = acceptor.local_endpoint().port();
    state.connections.reset(new Connections{state, std::move(acceptor), tcp::endpoint(server, serverPort)});
    state.connections->Accept();
  } else {
    auto front = std::make_shared<udp::socket>(state.context, udp::endpoint(here, port));
    m_port = front->local_endpoint().port();
    state.datagrams.reset(new Datagrams{state, front, udp::endpoint(server, serverPort)});
    state.datagrams->FromClients();
  }
  state.thread = std::thread([&state] { state.context.run(); });
}

BadNetwork::~BadNetwork() {
  m_state->context.stop();
  m_state->thread.join();
}
