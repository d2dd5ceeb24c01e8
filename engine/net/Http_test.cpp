#include "engine/net/Http.h"

#include <barrier>
#include <filesystem>

#include "engine/base/MainLoop.h"
#include "engine/base/OutsideTalk.h"
#include "engine/testing/HttpServer.h"
#include "engine/testing/Testing.h"

namespace {
HttpAnswer Ask(HttpRequest request) {
  Task<HttpAnswer> task = Http(std::move(request));
  if (!MainLoop::Get().RunUntil([&] { return task.Done(); }, 30)) throw std::runtime_error("neither an answer nor a failure");
  return task.Get();
}
HttpAnswer AskFor(const std::string& url) { return Ask(HttpRequest{.url = url}); }

bool Has(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }

/// "hello hello hello hello\n", packed with gzip.
const std::string s_packed("\x1f\x8b\x08\0\0\0\0\0\x02\x03\xcb\x48\xcd\xc9\xc9\x57\xc8\x40\x27\xb9\0\0\x88\x59\x0b\x18\0\0\0",
                           29);

TEST(Http, CarriesRequestAndAnswer) {
  std::string seen;
  HttpServer server([&](const std::string& request) {
    seen = request;
    return HttpReply(404, "{\"code\":404}", "X-RequestId: 17\r\nX-Empty:\r\n");
  });
  HttpAnswer answer = Ask({.url = server.Url("/Client/Login?x=1"),
                           .headers = {{"Content-Type", "application/json"}, {"X-Token", "a b"}},
                           .body = "{}"});
  EXPECT_TRUE(seen.starts_with("POST /Client/Login?x=1 HTTP/1.1\r\n")) << seen;
  EXPECT_TRUE(Has(seen, "\r\nContent-Type: application/json\r\n") && Has(seen, "\r\nX-Token: a b\r\n")) << seen;
  EXPECT_TRUE(seen.ends_with("\r\n\r\n{}")) << seen;

  EXPECT_TRUE(answer.Answered());
  EXPECT_FALSE(answer.Succeeded());
  EXPECT_EQ(answer.status, 404);
  EXPECT_EQ(answer.version + answer.reason, "1.1Some Reason");
  EXPECT_EQ(answer.body, "{\"code\":404}");
  ASSERT_TRUE(answer.Header("x-requestid"));
  EXPECT_EQ(*answer.Header("x-requestid"), "17");
  EXPECT_EQ(answer.Header("Retry-After"), nullptr);
  EXPECT_FALSE(OutsideTalk().empty());

  Ask({.url = server.Url(), .post = true});
  EXPECT_TRUE(seen.starts_with("POST / ") && Has(seen, "Content-Length: 0\r\n")) << seen;
}

TEST(Http, SendsFormsWithFiles) {
  std::string seen;
  HttpServer server([&](const std::string& request) { return seen = request, HttpReply(200, ""); });
  std::string picture("\x89PNG\0\r\n", 7);
  HttpAnswer answer = Ask({.url = server.Url(), .form = {{"token", "secret"}, {"file", picture, "me.png", "image/png"}}});
  EXPECT_TRUE(answer.Succeeded());
  size_t token = seen.find("name=\"token\"\r\n\r\nsecret\r\n");
  size_t file = seen.find("name=\"file\"; filename=\"me.png\"\r\nContent-Type: image/png\r\n\r\n" + picture + "\r\n");
  EXPECT_LT(token, file) << seen;
  EXPECT_NE(file, std::string::npos) << seen;
  EXPECT_TRUE(Has(seen, "Content-Type: multipart/form-data; boundary=")) << seen;
}

TEST(Http, TellsNoAnswerFromAStatus) {
  HttpServer server([](const std::string& request) -> std::string {
    if (Has(request, "/nothing")) return "";
    if (Has(request, "/half")) return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\nConnection: close\r\n\r\nhalf";
    if (Has(request, "/long")) return "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + std::string(1000, 'x');
    if (Has(request, "/packed")) return HttpReply(200, s_packed, "Content-Encoding: gzip\r\n");
    return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";  // the rest never comes
  });
  std::string gone = HttpServer([](const std::string&) { return ""; }).Url();
  struct {
    const char* name;
    HttpRequest request;
    HttpFailure failure;
  } cases[] = {
      {"nobody listens", {.url = gone}, HttpFailure::NoConnection},
      {"closed without an answer", {.url = server.Url("/nothing")}, HttpFailure::NoConnection},
      {"half an answer", {.url = server.Url("/half")}, HttpFailure::NoConnection},
      {"silence", {.url = server.Url("/silence"), .maxSeconds = 0.05}, HttpFailure::TimedOut},
      {"too long", {.url = server.Url("/long"), .maxBytes = 999}, HttpFailure::TooLarge},
      {"as long as allowed", {.url = server.Url("/long"), .maxBytes = 1000}, HttpFailure::None},
      {"too long when unpacked", {.url = server.Url("/packed"), .maxBytes = 23}, HttpFailure::TooLarge},
      {"packed", {.url = server.Url("/packed"), .maxBytes = 1000}, HttpFailure::None},
      {"a file", {.url = "file:///etc/hostname"}, HttpFailure::BadRequest},
      {"no address", {.url = "http://"}, HttpFailure::BadRequest},
      {"a header inside a header", {.url = server.Url(), .headers = {{"X-Token", "a\r\nX-Other: b"}}}, HttpFailure::BadRequest},
  };
  for (auto& row : cases) {
    HttpAnswer answer = Ask(row.request);
    EXPECT_EQ(answer.failure, row.failure) << row.name << ": " << answer.failureText;
    EXPECT_EQ(answer.Answered(), answer.status != 0) << row.name;
    EXPECT_EQ(answer.failureText.empty(), answer.Answered()) << row.name;
  }
  EXPECT_EQ(AskFor(server.Url("/packed")).body, "hello hello hello hello\n");
}

TEST(Http, AlwaysChecksCertificates) {
  auto answer = [](const std::string&) { return HttpReply(200, "safe"); };
  std::string right = MakeCertificate("127.0.0.1");
  std::string wrong = MakeCertificate("127.0.0.2");
  HttpServer server(answer, right);
  HttpServer other(answer, wrong);
  EXPECT_EQ(AskFor(server.Url()).failure, HttpFailure::Certificate);
  TrustCertificates(right);
  EXPECT_EQ(AskFor(server.Url()).body, "safe");
  TrustCertificates(wrong);
  EXPECT_EQ(AskFor(other.Url()).failure, HttpFailure::Certificate) << "trusted, but made for another address";
  TrustCertificates("");
  EXPECT_EQ(AskFor(server.Url()).failure, HttpFailure::Certificate);
  std::filesystem::remove(right);
  std::filesystem::remove(wrong);
}

TEST(Http, SendsSideBySideAndKeepsConnections) {
  std::barrier together(3);
  HttpServer server([&](const std::string& request) {
    if (Has(request, "/together")) together.arrive_and_wait();
    return HttpReply(200, request.substr(0, request.find(" HTTP")));
  });
  std::vector<Task<HttpAnswer>> tasks;
  for (const char* path : {"/together1", "/together2", "/together3"}) tasks.push_back(Http({.url = server.Url(path)}));
  Task<> all = All(tasks);
  ASSERT_TRUE(MainLoop::Get().RunUntil([&] { return all.Done(); }, 30)) << "one request waits for another";
  EXPECT_EQ(tasks[1].Get().body, "GET /together2");
  for (int i = 0; i < 5; i++) EXPECT_TRUE(AskFor(server.Url()).Succeeded());
  EXPECT_EQ(server.Connections(), 3);
}

TEST(Http, FollowsRedirectsOnlyWhereNothingIsGivenAway) {
  HttpServer target([](const std::string& request) { return HttpReply(200, request.substr(0, 4)); });
  HttpServer server([&](const std::string&) { return HttpReply(302, "", "Location: " + target.Url() + "\r\n"); });
  EXPECT_EQ(AskFor(server.Url()).body, "GET ");
  EXPECT_EQ(Ask({.url = server.Url(), .headers = {{"X-Authorization", "ticket"}}}).status, 302);
  EXPECT_EQ(Ask({.url = server.Url(), .body = "{}"}).status, 302);

  std::string certificate = MakeCertificate("127.0.0.1");
  HttpServer safe([&](const std::string&) { return HttpReply(302, "", "Location: " + target.Url() + "\r\n"); }, certificate);
  TrustCertificates(certificate);
  EXPECT_FALSE(AskFor(safe.Url()).Answered()) << "from https to http";
  TrustCertificates("");
  std::filesystem::remove(certificate);
}
}  // namespace
