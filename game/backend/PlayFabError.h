#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/JsonValue.h"
#include "engine/base/OrderedMap.h"

/// Why a call has failed. The backend has told that, or the client itself has found it.
struct PlayFabError {
  // These numbers don't come from the backend.
  static constexpr int Unknown = 1;
  static constexpr int ConnectionError = 2;
  static constexpr int JsonParseError = 3;

  int HttpCode = 0;  // 0 if there was no answer
  std::string HttpStatus = {};
  int Error = Unknown;
  std::string ErrorName = {};
  std::string ErrorMessage = {};
  OrderedMap<std::string, std::vector<std::string>> ErrorDetails = {};  // by the name of the request's wrong member
  std::string RequestId = {};
  std::optional<uint32_t> RetryAfterSeconds = {};
  bool AfterLostAnswer = false;  // whether an earlier attempt of the same call may have succeeded

  /// Whether the backend may have carried out the call although it seems to have failed.
  bool LosesAnswer() const { return Error == ConnectionError || HttpCode >= 500; }
  /// The name of the number in Error, or its digits.
  std::string Name() const;
  std::string Details() const;
  /// Everything in one line, for logs and messages.
  std::string Report() const;
};

/// A call's result or error. If the backend sent neither, both are empty.
struct PlayFabResult {
  std::shared_ptr<const Json> Result = {};
  std::optional<PlayFabError> Error = {};
  bool Failed() const { return !Result; }
};
