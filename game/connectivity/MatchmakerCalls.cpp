#include "game/connectivity/MatchmakerCalls.h"

#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "game/base/GameConfig.h"

namespace {
constexpr double maxSeconds = 30;  // a request without an answer must end, or its search would never go on

std::string FailureOf(const HttpAnswer& answer) {
  if (!answer.Answered()) return answer.failureText;
  return "HTTP " + std::to_string(answer.status) + " " + answer.reason;
}
}  // namespace

std::string MatchmakerHost() {
  return GameConfig::MATCHMAKING_SERVICE_ADDRESS + ":" + std::to_string(GameConfig::MATCHMAKING_SERVICE_PORT);
}

Task<Json> PostToMatchmaker(std::string path, Json request) {
  std::string url = MatchmakerHost() + path;
  HttpRequest post{.url = url, .headers = {{"Content-Type", "application/json"}}, .body = request.Text()};
  post.maxSeconds = maxSeconds;
  HttpAnswer answer = co_await Http(std::move(post));
  ParsedJson body;
  if (answer.Succeeded()) body = ParseJson(answer.body);
  if (body.json.IsObject()) co_return body.json;
  LogError("{} - {}", url, answer.Succeeded() ? "the answer is no JSON object" : FailureOf(answer));
  co_return Json();
}
