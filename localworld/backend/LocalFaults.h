#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Owner.h"
#include "localworld/WebServer.h"

/// One way to misbehave, for the next calls.
struct LocalFault {
  std::string call = {};  // "GetTitleNews"; empty for any
  int times = 1;          // 0: for ever
  double delay = 0;       // seconds before the answer

  int status = 0;  // an error in place of the answer, when it isn't 0
  int errorCode = 0;
  std::string error = {};
  std::string errorMessage = {};
  std::optional<int> retryAfterSeconds = {};

  std::optional<std::string> body = {};  // this text in place of any
  bool twice = false;                    // the call arrives twice, and only the second answer counts
  std::string ending = {};               // "cut", "endless" or "silent"; the call itself is carried out
  /// For tests: what becomes of the true answer to a call.
  std::function<std::string(const std::string& call, std::string body)> change = {};
  DESCRIBE(LocalFault, Nothing,
           FIELDS(call, times, delay, status, errorCode, error, errorMessage, retryAfterSeconds, body, twice, ending))
};

/// Those that wait for their calls. With it end the answers that are still delayed.
class LocalFaults : public Owner {
 public:
  /// The reply to a call, spoilt by the fault that is meant for it.
  Task<ServerReply> Answer(std::string call, std::function<ServerReply()> carry);
  void Add(LocalFault fault) { m_faults.push_back(std::move(fault)); }
  void Clear() { m_faults.clear(); }
  /// So many answers come only after their delay.
  size_t delayed() const { return m_delayed; }

 private:
  /// The first one that is meant for this call, used up by one.
  std::optional<LocalFault> Take(const std::string& call);
  std::vector<LocalFault> m_faults;
  size_t m_delayed = 0;
};
