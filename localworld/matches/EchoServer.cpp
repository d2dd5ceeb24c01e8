#include "localworld/matches/EchoServer.h"

#include <array>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/udp.hpp>
#include <thread>

using boost::asio::ip::udp;

struct EchoServer::State {
  std::function<void(std::string&)> spoil;
  boost::asio::io_context io;
  udp::socket socket{io, udp::endpoint(boost::asio::ip::address_v4::loopback(), 0)};
  udp::endpoint sender;
  std::array<char, 512> buffer;
  std::thread thread;

  void Receive() {
    socket.async_receive_from(boost::asio::buffer(buffer), sender, [this](boost::system::error_code failed, size_t size) {
      if (!failed) Answer(std::string(buffer.data(), size));
      Receive();
    });
  }
  void Answer(std::string echo) {
    if (spoil) spoil(echo);
    boost::system::error_code ignored;  // the sender may be gone
    if (!echo.empty()) socket.send_to(boost::asio::buffer(echo), sender, 0, ignored);
  }
};

EchoServer::EchoServer(std::function<void(std::string&)> spoil) : m_state(std::make_unique<State>()) {
  m_state->spoil = std::move(spoil);
  m_state->Receive();
  m_state->thread = std::thread([state = m_state.get()] { state->io.run(); });
}

EchoServer::~EchoServer() {
  m_state->io.stop();
  m_state->thread.join();
}

uint16_t EchoServer::port() const { return m_state->socket.local_endpoint().port(); }
