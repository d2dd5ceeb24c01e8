#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Owner.h"
#include "localworld/WebServer.h"

/// A fault for the next calls.
struct LocalFault {
  std::string call = {};  // the call's name, as "GetTitleNews"; empty for all calls
  int times = 1;          // for how many calls; 0 for all from now on
  double delay = 0;       // seconds before the answer

  int status = 0;  // an HTTP error that is sent instead of the answer, unless it is 0
  int errorCode = 0;
  std::string error = {};
  std::string errorMessage = {};
  std::optional<int> retryAfterSeconds = {};

  std::optional<std::string> body = {};  // sent instead of every answer
  bool twice = false;                    // the call is carried out twice, and the second answer is sent
  std::string ending = {};               // "cut", "endless" or "silent": how the answer breaks off; the call is carried out
  /// For tests: changes the answer to a call.
  std::function<std::string(const std::string& call, std::string body)> change = {};
  DESCRIBE(LocalFault, Nothing,
           FIELDS(call, times, delay, status, errorCode, error, errorMessage, retryAfterSeconds, body, twice, ending))
};

/// The faults that wait for their calls. When this object ends, delayed answers end, too.
class LocalFaults : public Owner {
 public:
  /// Carries out the call, and returns its reply with the fault that is meant for it.
  Task<ServerReply> Answer(std::string call, std::function<ServerReply()> carry);
  void Add(LocalFault fault) { m_faults.push_back(std::move(fault)); }
  void Clear() { m_faults.clear(); }
  /// The number of answers that wait for the end of their delay.
  size_t delayed() const { return m_delayed; }

 private:
  /// The first fault that is meant for this call. Then it is meant for one call less.
  std::optional<LocalFault> Take(const std::string& call);
  std::vector<LocalFault> m_faults;
  size_t m_delayed = 0;
};
