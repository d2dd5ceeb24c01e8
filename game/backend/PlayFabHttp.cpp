#include "game/backend/PlayFabHttp.h"

#include "engine/base/Json.h"
#include "game/backend/HttpLog.h"
#include "game/backend/HttpLogText.h"

namespace {
/// The form of the backend's errors, for each status but 200.
struct ErrorEnvelope {
  int code = 0;
  std::string status;
  std::string error;
  int errorCode = PlayFabError::Unknown;
  std::string errorMessage;
  OrderedMap<std::string, std::vector<std::string>> errorDetails;
  std::optional<uint32_t> retryAfterSeconds;
  DESCRIBE(ErrorEnvelope, Nothing, FIELDS(code, status, error, errorCode, errorMessage, errorDetails, retryAfterSeconds))
};

std::string StatusName(int status) {
  switch (status) {
    case 400: return "BadRequest";
    case 401: return "Unauthorized";
    case 403: return "Forbidden";
    case 404: return "NotFound";
    case 408: return "RequestTimeout";
    case 409: return "Conflict";
    case 413: return "RequestEntityTooLarge";
    case 429: return "TooManyRequests";
    case 500: return "InternalServerError";
    case 502: return "BadGateway";
    case 503: return "ServiceUnavailable";
    case 504: return "GatewayTimeout";
    default: return std::to_string(status);
  }
}

std::string RequestId(const HttpAnswer& answer) {
  const std::string* id = answer.Header("X-RequestId");
  return id && !id->empty() ? *id : "NoRequestIdFound";
}

PlayFabResult NoAnswer(const HttpAnswer& answer) {
  return {.Error = PlayFabError{.Error = PlayFabError::ConnectionError, .ErrorMessage = answer.failureText}};
}

/// Reads the body of an error. Members that it doesn't have keep their defaults.
PlayFabError ReadError(const HttpAnswer& answer, const Json& request) {
  PlayFabError error;
  error.HttpCode = answer.status;
  error.HttpStatus = StatusName(answer.status);
  error.RequestId = RequestId(answer);
  if (answer.body.empty()) return error;
  ErrorEnvelope envelope;
  envelope.code = error.HttpCode;
  envelope.status = error.HttpStatus;
  if (Findings wrong = ReadJson(answer.body, envelope); !wrong.Empty()) {
    error.Error = PlayFabError::JsonParseError;
    error.ErrorMessage = wrong.Text();
    return error;
  }
  error.HttpCode = envelope.code;
  error.HttpStatus = std::move(envelope.status);
  if (envelope.errorCode != 0) error.Error = envelope.errorCode;  // 0 would mean success
  error.ErrorName = std::move(envelope.error);
  error.ErrorMessage = ObfuscateEcho(std::move(envelope.errorMessage), request);
  for (auto& [member, faults] : envelope.errorDetails)
    for (std::string& fault : faults) fault = ObfuscateEcho(std::move(fault), request);
  error.ErrorDetails = std::move(envelope.errorDetails);
  error.RetryAfterSeconds = envelope.retryAfterSeconds;
  return error;
}

PlayFabResult BadAnswer(const HttpAnswer& answer, const Json& request) { return {.Error = ReadError(answer, request)}; }

PlayFabResult GoodAnswer(const HttpAnswer& answer) {
  auto broken = [&](int number, std::string message) {
    PlayFabError error{
        .HttpCode = answer.status, .Error = number, .ErrorMessage = std::move(message), .RequestId = RequestId(answer)};
    return PlayFabResult{.Error = std::move(error)};
  };
  if (answer.body.empty()) return broken(PlayFabError::Unknown, "Internal server error");
  auto envelope = std::make_shared<ParsedJson>(ParseJson(answer.body));
  if (!*envelope) return broken(PlayFabError::JsonParseError, envelope->failure);
  const Json& data = envelope->json["data"];
  if (data.IsNull()) return {};
  return {.Result = {envelope, &data}};
}
}  // namespace

Task<PlayFabResult> DoPost(PlayFabPost post) {
  std::vector<HttpHeader> credentials = post.extraHeaders;
  HttpRequest request{.url = post.url, .headers = std::move(post.extraHeaders), .body = post.request.Text()};
  request.headers.push_back({"Content-Type", "application/json"});
  request.headers.push_back({"X-PlayFabSDK", "VornhelmClient-1"});
  request.maxSeconds = post.maxSeconds;

  HttpLog log(post.log, post.url);
  log.Write(request);
  HttpAnswer answer = co_await Http(std::move(request));
  bool good = answer.status >= 200 && answer.status <= 299;
  if (!good) answer.body = ObfuscateEcho(std::move(answer.body), post.request, credentials);
  log.Write(answer);

  if (!answer.Answered()) co_return NoAnswer(answer);
  if (!good) co_return BadAnswer(answer, post.request);
  co_return GoodAnswer(answer);
}
