#include "game/backend/PlayFabRetry.h"

#include "engine/base/MainLoop.h"
#include "engine/testing/Testing.h"

namespace {
PlayFabResult Good() { return {.Result = std::make_shared<Json>(Json::Object())}; }
PlayFabResult Bad(int httpCode, int number, std::optional<uint32_t> retryAfter = {}) {
  return {.Error = PlayFabError{.HttpCode = httpCode, .Error = number, .RetryAfterSeconds = retryAfter}};
}

struct RetryCase {
  const char* name;
  std::vector<PlayFabResult> answers;  // the last one is used again and again
  std::vector<double> waits;           // the shortest pauses in seconds; each may be up to 1 s longer, and is rounded up to 10 ms
  std::vector<std::string> logged;
};
void PrintTo(const RetryCase& c, std::ostream* out) { *out << c.name; }

struct PlayFabRetryTest : testing::TestWithParam<RetryCase> {};

INSTANTIATE_TEST_SUITE_P(
    Cases, PlayFabRetryTest,
    testing::Values(
        RetryCase{"a good answer", {Good()}, {}, {}},
        RetryCase{"the server asks for 10 s", {Bad(503, 1123, 10), Good()}, {10}, {"(1/5)", "succeeded after 1 retries"}},
        RetryCase{"whom the server sends away for an hour is told", {Bad(503, 1123, 3600)}, {}, {"Was retried 0 times"}},
        RetryCase{"nor does a minute pass in silence", {Bad(503, 1123, 25)}, {25, 25}, {"(1/5)", "(2/5)", "Was retried 2 times"}},
        RetryCase{"a short wish doesn't shorten", {Bad(429, 1199, 0), Good()}, {0.25}, {"(1/5)", "succeeded after 1"}},
        RetryCase{"an error of the caller", {Bad(400, 1001)}, {}, {"Was retried 0 times"}},
        RetryCase{"always the same fault",
                  {Bad(500, 1110)},
                  {0.25, 0.5, 1, 2, 4},
                  {"(1/5)", "(2/5)", "(3/5)", "(4/5)", "(5/5)", "Was retried 5 times"}},
        RetryCase{"no connection", {Bad(0, PlayFabError::ConnectionError), Good()}, {0.25}, {"(1/5)", "succeeded after 1"}},
        RetryCase{"a number worth a retry", {Bad(400, 1133), Bad(400, 1098), Good()}, {0.25, 0.5}, {"(1/5)", "(2/5)", "after 2"}},
        RetryCase{"a number nobody knows", {Bad(400, 99999)}, {}, {"Code: 99999"}},
        RetryCase{"neither result nor error", {PlayFabResult()}, {}, {"result.Result is null"}}),
    [](auto& info) { return std::to_string(info.index); });
}  // namespace

TEST_P(PlayFabRetryTest, SendsAndWaits) {
  const RetryCase& c = GetParam();
  for (auto& line : c.logged) ExpectLog(line);
  std::vector<double> sent;
  auto send = [&] {
    sent.push_back(Time().real);
    return DoneTask(c.answers[std::min(sent.size(), c.answers.size()) - 1]);
  };
  Owner owner;
  Task<PlayFabResult> run = RunRetryingAsync(owner, "GetTitleNews", send);
  for (int frame = 0; !run.Done() && frame < 10'000; frame++) MainLoop::Get().RunFrame(0.01);

  ASSERT_EQ(sent.size(), c.waits.size() + 1);
  for (size_t i = 0; i < c.waits.size(); i++) {
    EXPECT_GE(sent[i + 1] - sent[i], c.waits[i] - 1e-6);
    EXPECT_LE(sent[i + 1] - sent[i], c.waits[i] + 1.01);
  }
  EXPECT_EQ(run.Get().Failed(), c.answers.back().Failed());
}

TEST(PlayFabRetry, AThrownFailureEndsItAtOnce) {
  ExpectLog("Exception thrown: no ink.");
  Owner owner;
  Task<PlayFabResult> run = RunRetryingAsync(owner, "Print", []() -> Task<PlayFabResult> { throw std::runtime_error("no ink"); });
  EXPECT_TRUE(run.Get().Failed());
  EXPECT_FALSE(run.Get().Error);
}
