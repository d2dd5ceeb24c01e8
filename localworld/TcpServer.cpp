#include "localworld/TcpServer.h"

#include <array>
#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <deque>
#include <map>
#include <thread>

#include "engine/base/Threads.h"
#include "localworld/Listen.h"

using boost::asio::ip::tcp;
using boost::system::error_code;

namespace {
/// The connection of one client. It lives as long as it reads or writes.
class ServedLine : public std::enable_shared_from_this<ServedLine> {
 public:
  ServedLine(tcp::socket socket, std::function<void(Bytes)> received, std::function<void()> ended)
      : m_socket(std::move(socket)), m_received(std::move(received)), m_ended(std::move(ended)) {
    error_code ignored;
    m_socket.set_option(tcp::no_delay(true), ignored);
  }
  void Read() {
    m_socket.async_read_some(boost::asio::buffer(m_buffer), [self = shared_from_this()](error_code failed, size_t size) {
      if (failed) return self->End();
      self->m_received(Bytes(self->m_buffer.begin(), self->m_buffer.begin() + long(size)));
      self->Read();
    });
  }
  void Send(Bytes bytes) {
    m_queue.push_back(std::move(bytes));
    if (m_queue.size() == 1) Write();
  }
  void EndWhenSent() {
    m_isLast = true;
    if (m_queue.empty()) End();
  }

 private:
  void Write() {
    boost::asio::async_write(m_socket, boost::asio::buffer(m_queue.front()),
                             [self = shared_from_this()](error_code failed, size_t) {
                               if (failed) return self->End();
                               self->m_queue.pop_front();
                               if (!self->m_queue.empty()) return self->Write();
                               if (self->m_isLast) self->End();
                             });
  }
  void End() {
    error_code ignored;
    m_socket.shutdown(tcp::socket::shutdown_both, ignored);
    m_socket.close(ignored);
    if (auto ended = std::exchange(m_ended, {})) ended();
  }

  tcp::socket m_socket;
  std::function<void(Bytes)> m_received;
  std::function<void()> m_ended;
  std::array<uint8_t, 16 * 1024> m_buffer;
  std::deque<Bytes> m_queue;  // the first one is being written
  bool m_isLast = false;
};
}  // namespace

struct TcpServer::State {
  Ref<TcpServer> server;
  boost::asio::io_context io;
  tcp::acceptor acceptor;
  std::map<uint64_t, std::shared_ptr<ServedLine>> lines;  // only for the thread, like all below
  uint64_t lastNumber = 0;
  std::thread thread;

  State(TcpServer* owner, uint16_t port) : server(owner), acceptor(Listen(io, {boost::asio::ip::address_v4::loopback(), port})) {}
  void Accept() {
    acceptor.async_accept([this](error_code failed, tcp::socket socket) {
      if (failed)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // there are too many connections now
      else
        Welcome(std::move(socket));
      Accept();
    });
  }
  void Welcome(tcp::socket socket) {
    uint64_t number = ++lastNumber;
    auto received = [this, number](Bytes bytes) {
      Post<TcpServer>(server, [number, bytes = std::move(bytes)](TcpServer& to) { to.received(number, bytes); });
    };
    auto ended = [this, number] {
      lines.erase(number);
      Post<TcpServer>(server, [number](TcpServer& to) { to.disconnected(number); });
    };
    auto line = std::make_shared<ServedLine>(std::move(socket), std::move(received), std::move(ended));
    lines[number] = line;
    Post<TcpServer>(server, [number](TcpServer& to) { to.connected(number); });
    line->Read();
  }
  void With(uint64_t client, std::function<void(ServedLine&)> action) {
    boost::asio::post(io, [this, client, action = std::move(action)] {
      auto line = lines.find(client);
      if (line == lines.end()) return;
      std::shared_ptr<ServedLine> kept = line->second;  // the action may end the connection
      action(*kept);
    });
  }
};

TcpServer::TcpServer(uint16_t port) : m_state(std::make_unique<State>(this, port)) {
  m_state->Accept();
  m_state->thread = std::thread([state = m_state.get()] { state->io.run(); });
}

TcpServer::~TcpServer() {
  m_state->io.stop();
  m_state->thread.join();
}

uint16_t TcpServer::port() const { return m_state->acceptor.local_endpoint().port(); }

uint64_t TcpServer::Admit(std::function<void(const Bytes*)> tell) {
  uint64_t number = (1ull << 32) + m_admitted.size();  // so large that no client with a socket has it
  m_admitted[number] = std::move(tell);
  return number;
}

void TcpServer::Send(uint64_t client, Bytes bytes) {
  if (auto guest = m_admitted.find(client); guest != m_admitted.end()) return guest->second(&bytes);
  m_state->With(client, [bytes = std::move(bytes)](ServedLine& line) { line.Send(bytes); });
}

void TcpServer::Disconnect(uint64_t client) {
  if (auto guest = m_admitted.find(client); guest != m_admitted.end()) return guest->second(nullptr);
  m_state->With(client, [](ServedLine& line) { line.EndWhenSent(); });
}
