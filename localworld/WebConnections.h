#pragma once
// The sockets of the HTTP server. Only its own sources should include this, as it brings in a lot.
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>
#include <map>
#include <thread>

#include "localworld/WebServer.h"

class WebConnection;

/// All connections and their thread. Those that wait for a reply are kept here, by their numbers.
class WebConnections {
 public:
  using Arrived = std::function<void(uint64_t connection, ServerRequest request)>;

  /// `arrived` is called on the connections' thread.
  WebConnections(const std::string& address, uint16_t port, Arrived arrived);
  ~WebConnections();
  uint16_t port() const { return m_acceptor.local_endpoint().port(); }
  /// May be called on any thread.
  void Reply(uint64_t connection, ServerReply reply);

 private:
  friend class WebConnection;
  void Accept();
  void Arrive(std::shared_ptr<WebConnection> connection, ServerRequest request);

  boost::asio::io_context m_io;
  boost::asio::ip::tcp::acceptor m_acceptor;
  Arrived m_arrived;
  std::map<uint64_t, std::shared_ptr<WebConnection>> m_waiting;
  uint64_t m_lastNumber = 0;
  std::thread m_thread;
};

/// Handles one request after the other. It lives as long as it reads or writes, or waits for a reply.
class WebConnection : public std::enable_shared_from_this<WebConnection> {
 public:
  WebConnection(WebConnections& owner, boost::asio::ip::tcp::socket socket);
  void Read();
  void Write(const ServerReply& reply);

 private:
  void ReceiveRequest();
  void WriteForEver();
  void Send(std::function<void()> then);

  WebConnections& m_owner;
  boost::asio::ip::tcp::socket m_socket;
  boost::asio::steady_timer m_patience;  // ends the connection if the client sends nothing
  boost::beast::flat_buffer m_buffer;
  std::optional<boost::beast::http::request_parser<boost::beast::http::string_body>> m_parser;
  std::string m_out;
};
