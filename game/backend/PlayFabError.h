#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/JsonValue.h"
#include "engine/base/OrderedMap.h"

/// Why a call has failed: what the backend answered, or what the client itself found.
struct PlayFabError {
  // numbers that only the client gives
  static constexpr int Unknown = 1;
  static constexpr int ConnectionError = 2;
  static constexpr int JsonParseError = 3;

  int HttpCode = 0;  // 0: no answer
  std::string HttpStatus = {};
  int Error = Unknown;
  std::string ErrorName = {};
  std::string ErrorMessage = {};
  OrderedMap<std::string, std::vector<std::string>> ErrorDetails = {};  // by the request's member at fault
  std::string RequestId = {};
  std::optional<uint32_t> RetryAfterSeconds = {};
  bool AfterLostAnswer = false;  // an earlier attempt of the same call may have worked

  /// The backend may have carried the call out although this is the answer.
  bool LosesAnswer() const { return Error == ConnectionError || HttpCode >= 500; }
  /// The number's name, or its digits.
  std::string Name() const;
  std::string Details() const;
  /// All of it in one line, for logs and messages.
  std::string Report() const;
};

/// A call's outcome: the answer's data, an error, or neither when the backend gave neither.
struct PlayFabResult {
  std::shared_ptr<const Json> Result = {};
  std::optional<PlayFabError> Error = {};
  bool Failed() const { return !Result; }
};
