#include "game/backend/PlayFabRetry.h"

#include <algorithm>
#include <array>

#include "engine/base/Codec.h"
#include "engine/base/Dates.h"
#include "engine/base/Logger.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"

namespace {
constexpr int maxRetries = 5;
constexpr double firstDelay = 250;  // in milliseconds
constexpr std::array errorsWorthRetrying = {
    1199,                           // APIClientRequestRateLimitExceeded
    1342,                           // APIConcurrentRequestLimitExceeded
    1133,                           // ConcurrentEditError
    1287,                           // DataUpdateRateExceeded
    1127,                           // DownstreamServiceUnavailable
    1214,                           // OverLimit
    1123,                           // ServiceUnavailable
    1098,                           // InvalidBundleID
    PlayFabError::ConnectionError,  //
};
constexpr std::array statusesWorthRetrying = {408, 409, 429, 500, 502, 503, 504};

/// Writes the log about one call and its repetitions. All lines have the same id.
class RetryLog {
 public:
  explicit RetryLog(std::string operation) : m_operation(std::move(operation)), m_log("PlayFabService") {
    uint64_t bits[] = {Random().Bits(), Random().Bits()};
    m_log = m_log.With("CorrelationId", ToHex({reinterpret_cast<char*>(bits), sizeof bits}));
  }
  void Retry(int retry, double delay, const PlayFabError& error) const {
    m_log.Warning(
        "({CurrentRetry}/{MaxRetries})Backend request {PlayFabEndpoint} failed. Will retry in {Delay} Reason: "
        "{PlayFabError}, Code: {PlayFabErrorCode} ErrorMessage: {ErrorMessage} RequestId: {RequestId} HttpStatus: "
        "{HttpStatus} HttpCode: {HttpCode}",
        retry, maxRetries, m_operation, TimeSpan::Seconds(delay / 1000).Text(), error.Report(), error.Name(), error.ErrorMessage,
        error.RequestId, error.HttpStatus, error.HttpCode);
  }
  void End(int retries, const PlayFabResult& result) const {
    if (result.Error)
      Failure(retries, *result.Error);
    else if (!result.Result)
      m_log.Error(
          "Backend request {PlayFabEndpoint} failed. Was retried {CurrentRetry} times.result.Result is null, no "
          "result.Error provided",
          m_operation, retries);
    else if (retries > 0)
      m_log.Warning("Backend request {PlayFabEndpoint} succeeded after {CurrentRetry} retries.", m_operation, retries);
  }
  void Exception(const std::exception& failure) const { m_log.Error("Exception thrown: {Exception}.", failure.what()); }

 private:
  void Failure(int retries, const PlayFabError& error) const {
    int64_t asked = error.RetryAfterSeconds ? int64_t(*error.RetryAfterSeconds) : -1;
    m_log.Error(
        "Backend request {PlayFabEndpoint} failed. Was retried {CurrentRetry} times.Reason: {PlayFabError}, Code: "
        "{PlayFabErrorCode} RetryAfterSeconds: {RetryAfterSeconds} ErrorMessage: {ErrorMessage} RequestId: {RequestId} "
        "HttpStatus: {HttpStatus} HttpCode: {HttpCode}",
        m_operation, retries, error.Report(), error.Name(), asked, error.ErrorMessage, error.RequestId, error.HttpStatus,
        error.HttpCode);
  }
  std::string m_operation;
  Logger m_log;
};
}  // namespace

double GetRetryDelayForAttempt(int attempt, const PlayFabError& error, int jitter) {
  double backoff = firstDelay * double(1 << (attempt - 1)) + jitter;
  return std::max(backoff, error.RetryAfterSeconds.value_or(0) * 1000.0);
}

bool ShouldRetry(const PlayFabError& error) {
  return std::ranges::count(statusesWorthRetrying, error.HttpCode) > 0 ||
         std::ranges::count(errorsWorthRetrying, error.Error) > 0;
}

Task<PlayFabResult> RunRetryingAsync(Owner&, std::string operation, std::function<Task<PlayFabResult>()> functionToRetry,
                                     double end) {
  RetryLog log(std::move(operation));
  bool answerLost = false;
  for (int retries = 0;; retries++) {
    PlayFabResult result;
    try {
      result = co_await functionToRetry();
    } catch (const Ended&) {
      throw;
    } catch (const std::exception& failure) {
      log.Exception(failure);
      co_return PlayFabResult{};
    }
    if (result.Error) result.Error->AfterLostAnswer = answerLost;
    bool isWorthIt = result.Error && ShouldRetry(*result.Error) && retries < maxRetries;
    double delay = isWorthIt ? GetRetryDelayForAttempt(retries + 1, *result.Error, Random().Whole(0, 999)) : 0;
    if (!isWorthIt || Time().real + delay / 1000 > end) {
      log.End(retries, result);
      co_return result;
    }
    answerLost |= result.Error->LosesAnswer();
    log.Retry(retries + 1, delay, *result.Error);
    co_await Milliseconds(delay);
  }
}
