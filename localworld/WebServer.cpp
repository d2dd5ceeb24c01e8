#include "localworld/WebServer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Threads.h"
#include "localworld/WebConnections.h"

std::string ServerRequest::Header(std::string_view name) const {
  auto found = std::ranges::find_if(headers, [&](const HttpHeader& header) { return Iequals(header.name, name); });
  return found == headers.end() ? std::string() : found->value;
}

WebServer::WebServer(uint16_t port, const std::string& address) {
  auto arrived = [self = Ref<WebServer>(this)](uint64_t connection, ServerRequest request) {
    Post([self, connection, request = std::move(request)]() mutable {
      if (self) self->Reply(connection, std::move(request)).Forget();
    });
  };
  m_connections = std::make_unique<WebConnections>(address, port, std::move(arrived));
  m_port = m_connections->port();
}

WebServer::~WebServer() = default;

std::string WebServer::address() const { return "http://127.0.0.1:" + std::to_string(m_port); }

const WebServer::Handler* WebServer::Find(const std::string& path) const {
  const Handler* best = nullptr;
  for (auto& [served, handler] : m_handlers)  // they are sorted, so the longest path that fits is the last one
    if (path == served || (served.ends_with('/') && path.starts_with(served))) best = &handler;
  return best;
}

Task<ServerReply> WebServer::Answer(ServerRequest request) {
  ServerReply reply{404, {}};
  std::string path = request.path;
  if (const Handler* handler = Find(path)) {
    try {
      reply = co_await (*handler)(std::move(request));
    } catch (const std::exception& failure) {
      LogError("Answering {} failed: {}", path, failure.what());
      reply.status = 500;
    }
  }
  co_return reply;
}

Task<> WebServer::Reply(uint64_t connection, ServerRequest request) {
  ServerReply reply = co_await Answer(std::move(request));
  m_connections->Reply(connection, std::move(reply));
}
