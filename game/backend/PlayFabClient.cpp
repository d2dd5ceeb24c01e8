#include "game/backend/PlayFabClient.h"

#include <algorithm>

#include "engine/base/Time.h"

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
  if (const std::string* player = answer["PlayFabId"].text()) m_playerId = *player;
  if (const std::string* ticket = answer["SessionTicket"].text()) m_sessionTicket = *ticket;
  if (const std::string* token = answer["EntityToken"]["EntityToken"].text()) m_entityToken = *token;
}

void PlayFabClient::ContinueAs(const PlayFabClient& newer) {
  m_sessionTicket = newer.m_sessionTicket;
  m_entityToken = newer.m_entityToken;
}

Task<PlayFabResult> PlayFabClient::Send(const PlayFabCall& call, Json request) {
  return Prepare(call, std::move(request), Time().real + call.maxSeconds)();
}

PlayFabClient::Sender PlayFabClient::Prepare(const PlayFabCall& call, Json request, double end) {
  bool isLogin = call.credential == Credential::None;
  if (isLogin) request.Set("TitleId", settings.titleId);
  PlayFabPost post{UrlOf(call.path), std::move(request), HeadersFor(call.credential), settings.log, settings.maxSeconds};
  return [this, post = std::move(post), isLogin, end]() mutable {
    post.maxSeconds = std::min(post.maxSeconds, std::max(end - Time().real, 1.));
    return Post(post, isLogin);
  };
}

Task<PlayFabResult> PlayFabClient::Post(PlayFabPost post, bool isLogin) {
  PlayFabResult answer = co_await DoPost(std::move(post));
  if (answer.Result && isLogin) KeepSession(*answer.Result);
  co_return answer;
}
