#include "localworld/WebServer.h"

#include "engine/base/MainLoop.h"
#include "engine/testing/Testing.h"

namespace {
HttpAnswer Fetch(const WebServer& server, std::string path, std::string body = {}, double maxSeconds = 10) {
  HttpRequest request;
  request.url = server.address() + path;
  request.body = std::move(body);
  request.maxBytes = 1 << 20;
  request.maxSeconds = maxSeconds;
  Task<HttpAnswer> answer = Http(request);
  EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return answer.Done(); }, 20));
  return answer.Get();
}

WebServer::Handler Always(ServerReply reply) {
  return [reply](ServerRequest) { return DoneTask(reply); };
}
}  // namespace

TEST(WebServer, TheLongestPathAnswers) {
  WebServer server;
  server.Serve("/", Always({200, "root"}));
  server.Serve("/deep/", [](ServerRequest request) {
    return DoneTask(ServerReply{201, request.method + request.path + request.body, {{"X-Mark", "yes"}}});
  });
  EXPECT_EQ(Fetch(server, "/other").body, "root");
  HttpAnswer deep = Fetch(server, "/deep/down?x=1", "words");
  EXPECT_EQ(deep.body, "POST/deep/downwords");
  EXPECT_EQ(deep.status, 201);
  EXPECT_EQ(*deep.Header("x-mark"), "yes");
}

TEST(WebServer, FailsInEveryWayItIsAskedTo) {
  WebServer server;
  EXPECT_EQ(Fetch(server, "/nothing").status, 404);
  server.Serve("/broken", [](ServerRequest) -> Task<ServerReply> { throw std::runtime_error("no ink"); });
  ExpectLog("Answering /broken failed: no ink");
  EXPECT_EQ(Fetch(server, "/broken").status, 500);

  using Ending = ServerReply::Ending;
  server.Serve("/cut", Always({200, "twelve bytes", {}, Ending::Cut}));
  server.Serve("/endless", Always({200, "", {}, Ending::Endless}));
  server.Serve("/silent", Always({200, "", {}, Ending::Silent}));
  EXPECT_EQ(Fetch(server, "/cut").failure, HttpFailure::NoConnection);
  EXPECT_EQ(Fetch(server, "/endless").failure, HttpFailure::TooLarge);
  EXPECT_EQ(Fetch(server, "/silent", {}, 0.05).failure, HttpFailure::TimedOut);
}
