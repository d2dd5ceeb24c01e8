#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Task.h"
#include "engine/net/Http.h"

struct ServerRequest {
  std::string method;
  std::string path;  // without the query
  std::vector<HttpHeader> headers;
  std::string body;

  /// The first header with this name, in any case. Empty if there is none.
  std::string Header(std::string_view name) const;
};

struct ServerReply {
  /// How a reply ends. All but Whole are faults, for tests.
  enum class Ending { Whole, Cut, Endless, Silent };

  int status = 200;
  std::string body;
  std::vector<HttpHeader> headers = {};
  Ending ending = Ending::Whole;
};

class WebConnections;

/// A small HTTP server. Its thread only reads and writes. Requests are answered on the main thread.
class WebServer : public Owner {
 public:
  using Handler = std::function<Task<ServerReply>(ServerRequest)>;

  /// Port 0 takes a free one. Throws if the port is taken.
  explicit WebServer(uint16_t port = 0, const std::string& address = "127.0.0.1");
  ~WebServer() override;

  /// Answers requests for this path. If it ends with a slash, all paths below it are answered, too. If several fit, the longest
  /// one counts.
  void Serve(std::string path, Handler handler) { m_handlers[std::move(path)] = std::move(handler); }
  uint16_t port() const { return m_port; }
  /// Returns the reply to a request, for tests without sockets.
  Task<ServerReply> Answer(ServerRequest request);
  /// Where clients on this machine find it: "http://127.0.0.1:8080".
  std::string address() const;

 private:
  const Handler* Find(const std::string& path) const;
  Task<> Reply(uint64_t connection, ServerRequest request);

  std::map<std::string, Handler> m_handlers;
  std::unique_ptr<WebConnections> m_connections;
  uint16_t m_port;
};
