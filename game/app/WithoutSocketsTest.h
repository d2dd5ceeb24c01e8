#pragma once
#include "engine/base/Waits.h"
#include "engine/net/Http.h"
#include "localworld/TestWorld.h"

/// As long as this lives, requests reach the local world without sockets. So even a missing answer only takes the game's own
/// time.
class WithoutSockets {
 public:
  explicit WithoutSockets(TestWorld& world) {
    AnswerHttp([&world](HttpRequest request) {
      bool isBackends = request.url.starts_with(world->web.address());
      return Ask(isBackends ? &world->web : &world->matchmakerWeb, std::move(request));
    });
  }
  ~WithoutSockets() { AnswerHttp({}); }

 private:
  static Task<HttpAnswer> Ask(WebServer* server, HttpRequest request) {
    std::string path = request.url.substr(request.url.find('/', request.url.find("://") + 3));
    ServerReply reply = co_await server->Answer({"POST", std::move(path), request.headers, request.body});
    HttpAnswer answer;
    answer.status = reply.status;
    answer.headers = reply.headers;
    answer.body = reply.body;
    if (reply.ending == ServerReply::Ending::Silent) co_await RealSeconds(request.maxSeconds);
    if (reply.ending != ServerReply::Ending::Whole) answer.failure = HttpFailure::NoConnection;
    co_return answer;
  }
};
