#include "game/backend/PlayFabClient.h"

std::string PlayFabClient::UrlOf(const std::string& path) const {
  if (!settings.address.empty()) return settings.address + path;
  return "https://" + settings.titleId + ".playfabapi.com" + path;
}

std::vector<HttpHeader> PlayFabClient::HeadersFor(Credential credential) const {
  if (credential == Credential::SessionTicket && !m_sessionTicket.empty()) return {{"X-Authorization", m_sessionTicket}};
  if (credential == Credential::EntityToken && !m_entityToken.empty()) return {{"X-EntityToken", m_entityToken}};
  return {};
}

void PlayFabClient::KeepSession(const Json& answer) {
  if (const std::string* ticket = answer["SessionTicket"].text()) m_sessionTicket = *ticket;
  if (const std::string* token = answer["EntityToken"]["EntityToken"].text()) m_entityToken = *token;
}

Task<PlayFabResult> PlayFabClient::Send(PlayFabCall call, Json request) {
  if (call.credential == Credential::None) request.Set("TitleId", settings.titleId);
  PlayFabPost post{UrlOf(call.path), std::move(request), HeadersFor(call.credential), settings.log, settings.maxSeconds};
  Task<PlayFabResult> posted = DoPost(std::move(post));
  PlayFabResult answer = co_await posted;
  if (answer.Result && call.credential == Credential::None) KeepSession(*answer.Result);
  co_return answer;
}
