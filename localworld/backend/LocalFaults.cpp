#include "localworld/backend/LocalFaults.h"

#include <algorithm>

namespace {
ServerReply Spoil(const std::string& call, ServerReply reply, const LocalFault& fault) {
  if (fault.status != 0) {
    reply.status = fault.status;
    Json envelope = Json::Object({{"code", fault.status},
                                  {"status", "Fault"},
                                  {"error", fault.error},
                                  {"errorCode", fault.errorCode},
                                  {"errorMessage", fault.errorMessage}});
    if (fault.retryAfterSeconds) envelope.Set("retryAfterSeconds", *fault.retryAfterSeconds);
    reply.body = envelope.Text();
  }
  if (fault.body) reply.body = *fault.body;
  if (fault.change) reply.body = fault.change(call, std::move(reply.body));
  if (fault.ending == "cut") reply.ending = ServerReply::Ending::Cut;
  if (fault.ending == "endless") reply.ending = ServerReply::Ending::Endless;
  if (fault.ending == "silent") reply.ending = ServerReply::Ending::Silent;
  return reply;
}
}  // namespace

std::optional<LocalFault> LocalFaults::Take(const std::string& call) {
  auto fault = std::ranges::find_if(m_faults, [&](const LocalFault& f) { return f.call.empty() || f.call == call; });
  if (fault == m_faults.end()) return {};
  LocalFault taken = *fault;
  if (fault->times > 0 && --fault->times == 0) m_faults.erase(fault);
  return taken;
}

Task<ServerReply> LocalFaults::Answer(std::string call, std::function<ServerReply()> carry) {
  std::optional<LocalFault> fault = Take(call);
  if (!fault) co_return carry();
  if (fault->delay > 0) {
    Wait wait = RealSeconds(fault->delay);
    m_delayed++;
    co_await wait;
    m_delayed--;
  }
  ServerReply reply;
  if (fault->twice) carry();
  if (fault->status == 0) reply = carry();
  co_return Spoil(call, std::move(reply), *fault);
}
