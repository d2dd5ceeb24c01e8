#include "localworld/WebConnections.h"

#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/status.hpp>

#include "localworld/Listen.h"

namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using boost::system::error_code;

namespace {
constexpr size_t maxRequestBytes = 16 << 20;
constexpr std::chrono::seconds longestSilence(60);

std::string HeadOf(const ServerReply& reply) {
  std::string head = "HTTP/1.1 " + std::to_string(reply.status) + " ";
  head += std::string_view(http::obsolete_reason(http::int_to_status(unsigned(reply.status))));
  for (const HttpHeader& header : reply.headers) head += "\r\n" + header.name + ": " + header.value;
  if (reply.ending == ServerReply::Ending::Endless) return head + "\r\nTransfer-Encoding: chunked\r\n\r\n";
  return head + "\r\nContent-Length: " + std::to_string(reply.body.size()) + "\r\n\r\n";
}

ServerRequest Plain(http::request<http::string_body>&& message) {
  ServerRequest request;
  request.method = std::string_view(message.method_string());
  std::string_view target(message.target());
  request.path = target.substr(0, target.find('?'));
  for (auto& field : message)
    request.headers.push_back({std::string(std::string_view(field.name_string())), std::string(std::string_view(field.value()))});
  request.body = std::move(message.body());
  return request;
}
}  // namespace

WebConnections::WebConnections(const std::string& address, uint16_t port, Arrived arrived)
    : m_acceptor(Listen(m_io, {boost::asio::ip::make_address(address), port})), m_arrived(std::move(arrived)) {
  Accept();
  m_thread = std::thread([this] { m_io.run(); });
}

WebConnections::~WebConnections() {
  m_io.stop();
  m_thread.join();
}

void WebConnections::Accept() {
  m_acceptor.async_accept([this](error_code failed, tcp::socket socket) {
    if (failed)
      std::this_thread::sleep_for(std::chrono::milliseconds(10));  // there are too many connections now
    else
      std::make_shared<WebConnection>(*this, std::move(socket))->Read();
    Accept();
  });
}

void WebConnections::Arrive(std::shared_ptr<WebConnection> connection, ServerRequest request) {
  m_waiting[++m_lastNumber] = std::move(connection);
  m_arrived(m_lastNumber, std::move(request));
}

void WebConnections::Reply(uint64_t connection, ServerReply reply) {
  if (reply.ending == ServerReply::Ending::Silent) return;
  boost::asio::post(m_io, [this, connection, reply = std::move(reply)] {
    auto waiting = m_waiting.extract(connection);
    if (waiting) waiting.mapped()->Write(reply);
  });
}

WebConnection::WebConnection(WebConnections& owner, tcp::socket socket)
    : m_owner(owner), m_socket(std::move(socket)), m_patience(m_socket.get_executor()) {
  error_code ignored;
  m_socket.set_option(tcp::no_delay(true), ignored);
}

void WebConnection::Read() {
  m_parser.emplace().body_limit(maxRequestBytes);
  m_patience.expires_after(longestSilence);
  m_patience.async_wait([self = shared_from_this()](error_code cancelled) {
    error_code ignored;
    if (!cancelled) self->m_socket.close(ignored);
  });
  http::async_read(m_socket, m_buffer, *m_parser, [self = shared_from_this()](error_code failed, size_t) {
    self->m_patience.cancel();
    if (!failed) self->ReceiveRequest();
  });
}

void WebConnection::ReceiveRequest() { m_owner.Arrive(shared_from_this(), Plain(m_parser->release())); }

void WebConnection::Write(const ServerReply& reply) {
  m_out = HeadOf(reply);
  switch (reply.ending) {
    case ServerReply::Ending::Whole: m_out += reply.body; return Send([this] { Read(); });
    case ServerReply::Ending::Cut: m_out.append(reply.body, 0, reply.body.size() / 2); return Send([] {});
    default: return Send([this] { WriteForEver(); });
  }
}

void WebConnection::WriteForEver() {
  m_out = "1000\r\n" + std::string(0x1000, ' ') + "\r\n";
  Send([this] { WriteForEver(); });
}

void WebConnection::Send(std::function<void()> then) {
  boost::asio::async_write(m_socket, boost::asio::buffer(m_out), [self = shared_from_this(), then](error_code failed, size_t) {
    if (!failed) then();
  });
}
