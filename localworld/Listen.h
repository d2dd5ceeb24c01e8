#pragma once
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <stdexcept>
#include <string>

/// Lets clients connect. If that fails, the exception names the port.
inline boost::asio::ip::tcp::acceptor Listen(boost::asio::io_context& io, const boost::asio::ip::tcp::endpoint& at) try {
  return {io, at};
} catch (const boost::system::system_error& failure) {
  throw std::runtime_error("port " + std::to_string(at.port()) + ": " + failure.code().message());
}
