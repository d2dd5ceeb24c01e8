// Everything that needs Boost.Asio is here, as that takes long to compile.
#include <boost/asio.hpp>
#include <deque>
#include <fmt/core.h>
#include <poll.h>

#include "engine/base/OutsideTalk.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Threads.h"
#include "engine/net/Resolve.h"
#include "engine/net/TcpClient.h"
#include "engine/net/UdpSocket.h"

namespace asio = boost::asio;
using boost::system::error_code;

namespace {
/// The thread of all TCP connections. It never ends, so that the program's end needn't wait for it.
asio::io_context& SocketThread() {
  static asio::io_context& context = *[] {
    auto* made = new asio::io_context(1);
    std::thread([made] {
      auto work = asio::make_work_guard(*made);
      made->run();
    }).detach();
    return made;
  }();
  return context;
}

double SteadySeconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

std::string NewSessionId() {
  auto bits = [](int digits) { return Random().Bits() >> (64 - 4 * digits); };
  return fmt::format("{:08x}-{:04x}-4{:03x}-a{:03x}-{:012x}", bits(8), bits(4), bits(3), bits(3), bits(12));
}
}  // namespace

/// One attempt to connect, and the connection. It lives as long as its sockets are in use.
class TcpLine : public std::enable_shared_from_this<TcpLine> {
 public:
  explicit TcpLine(TcpClient* client) : m_client(client) {}

  bool open = true;     // main thread: true until the end was reported, or until Close()
  bool silent = false;  // main thread: its user has closed it, and wants to hear only of the end
  std::atomic<bool> isConnected = false;
  std::atomic<double> lastReceived = 0;

  void Connect(std::string host, uint16_t port) {
    m_resolver.async_resolve(host, std::to_string(port), [self = shared_from_this()](error_code error, auto found) {
      if (error) return self->End(error);
      asio::async_connect(self->m_socket, found, [self](error_code error, const auto&) { self->OnConnect(error); });
    });
  }
  void Send(Bytes bytes) {
    asio::post(m_socket.get_executor(), [self = shared_from_this(), bytes = std::move(bytes)]() mutable {
      self->m_queue.push_back(std::move(bytes));
      if (self->m_queue.size() == 1) self->Write();
    });
  }
  void Disconnect() {
    asio::post(m_socket.get_executor(), [self = shared_from_this()] {
      self->m_last = true;
      if (self->m_queue.empty()) self->End({});
    });
  }
  void Close() {
    asio::post(m_socket.get_executor(), [self = shared_from_this()] { self->End({}); });
  }

 private:
  void OnConnect(error_code error) {
    if (m_ended) return;
    if (error) return End(error);
    m_socket.set_option(asio::ip::tcp::no_delay(true), error);
    m_socket.set_option(asio::socket_base::keep_alive(true), error);
    isConnected = true;
    Tell([](TcpClient& client) { client.connected(); });
    Read();
  }
  void Read() {
    m_socket.async_read_some(asio::buffer(m_buffer), [self = shared_from_this()](error_code error, size_t size) {
      if (error) return self->End(error);
      self->lastReceived = SteadySeconds();
      self->Tell([bytes = Bytes(self->m_buffer.begin(), self->m_buffer.begin() + long(size))](TcpClient& client) {
        client.received(bytes);
      });
      self->Read();
    });
  }
  void Write() {
    asio::async_write(m_socket, asio::buffer(m_queue.front()), [self = shared_from_this()](error_code error, size_t) {
      if (error) return self->End(error);
      self->m_queue.pop_front();
      if (!self->m_queue.empty()) return self->Write();
      if (self->m_last) self->End({});
    });
  }
  void End(error_code error) {
    if (std::exchange(m_ended, true)) return;
    isConnected = false;
    error_code ignored;
    m_resolver.cancel();
    m_socket.shutdown(asio::socket_base::shutdown_both, ignored);
    m_socket.close(ignored);
    if (error && error != asio::error::eof) Tell([text = error.message()](TcpClient& client) { client.failed(text); });
    Post<TcpClient>(m_client, [self = shared_from_this()](TcpClient& client) {
      self->open = false;
      client.disconnected();
    });
  }
  void Tell(std::function<void(TcpClient&)> what) {
    Post<TcpClient>(m_client, [self = shared_from_this(), what = std::move(what)](TcpClient& client) {
      if (!self->silent) what(client);
    });
  }

  Ref<TcpClient> m_client;
  asio::ip::tcp::socket m_socket{SocketThread()};
  asio::ip::tcp::resolver m_resolver{SocketThread()};
  std::array<uint8_t, 16 * 1024> m_buffer;
  std::deque<Bytes> m_queue;  // the first one is being written
  bool m_last = false;        // whether it ends when the queue is empty
  bool m_ended = false;
};

TcpClient::TcpClient() { OnMainThread(); }
TcpClient::~TcpClient() { TcpClient::Close(); }

std::shared_ptr<TcpLine> TcpClient::Line() const {
  std::lock_guard guard(m_lock);
  return m_line;
}

bool TcpClient::Connect(const std::string& host, uint16_t port) {
  if (auto line = Line(); line && line->open) return false;
  auto line = std::make_shared<TcpLine>(this);
  {
    std::lock_guard guard(m_lock);
    m_line = line;
  }
  m_sessionId = NewSessionId();
  NoteOutsideTalk(fmt::format("{}:{}", host, port));
  line->Connect(host, port);
  return true;
}

void TcpClient::Disconnect() {
  if (auto line = Line()) line->Disconnect();
}

void TcpClient::Close() {
  auto line = Line();
  if (!line || !line->open) return;
  line->open = false;
  line->silent = true;
  line->Close();
}

size_t TcpClient::Send(Bytes bytes) {
  auto line = Line();
  if (!line || !line->isConnected) return 0;
  size_t size = bytes.size();
  line->Send(std::move(bytes));
  return size;
}

double TcpClient::LastReceived() const {
  auto line = Line();
  return line ? line->lastReceived.load() : 0;
}

bool TcpClient::IsConnected() const {
  auto line = Line();
  return line && line->isConnected;
}

std::optional<std::string> Resolve(const std::string& ipOrHost, bool onlyIpv4) {
  if (ipOrHost.empty()) throw std::invalid_argument("Supplied string must not be empty");
  std::string name(Trim(ipOrHost));
  error_code error;
  asio::ip::address literal = asio::ip::make_address(name, error);
  if (!error) return literal.to_string();
  asio::io_context context;
  auto found = asio::ip::udp::resolver(context).resolve(name, "", asio::ip::resolver_base::flags(), error);
  if (error == asio::error::host_not_found || error == asio::error::no_data) return {};
  if (error) throw boost::system::system_error(error, name);
  for (auto& entry : found)
    if (!onlyIpv4 || entry.endpoint().address().is_v4()) return entry.endpoint().address().to_string();
  return {};
}

struct UdpSocket::State {
  asio::io_context context;
  asio::ip::udp::socket socket{context};
};

UdpSocket::UdpSocket(const std::string& address, uint16_t port) : m_state(std::make_unique<State>()) {
  NoteOutsideTalk(address);
  asio::ip::udp::endpoint peer(asio::ip::make_address(address), port);
  m_state->socket.open(peer.protocol());
  m_state->socket.connect(peer);
}
UdpSocket::~UdpSocket() = default;

void UdpSocket::Send(std::span<const uint8_t> datagram) { m_state->socket.send(asio::buffer(datagram.data(), datagram.size())); }

std::optional<Bytes> UdpSocket::Receive(std::chrono::milliseconds limit) {
  pollfd waiting{m_state->socket.native_handle(), POLLIN, 0};
  if (poll(&waiting, 1, int(limit.count())) <= 0) return {};
  Bytes datagram(65536);
  datagram.resize(m_state->socket.receive(asio::buffer(datagram)));
  return datagram;
}
