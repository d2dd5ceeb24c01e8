#pragma once
#include <functional>

#include "engine/base/Log.h"
#include "game/backend/PlayFabHttp.h"
#include "game/contracts/OnlineData.h"

/// The secret that a call sends to show who the player is.
enum class Credential { None, SessionTicket, EntityToken };

struct PlayFabCall {
  std::string path;
  Credential credential = Credential::SessionTicket;
  LogLevel failure = LogLevel::Info;  // how severe a failure is for the log
  double maxSeconds = longestWait;    // for all attempts together
};

/// Talks with the hosted backend over HTTP. All calls use the session of the last login.
class PlayFabClient : public Owner {
 public:
  struct Settings {
    std::string titleId;
    std::string address;  // replaces the title's own address: "http://127.0.0.1:8080"
    bool log = false;     // whether requests and answers are logged, without secrets
    double maxSeconds = 30;
  };
  Settings settings;

  using Sender = std::function<Task<PlayFabResult>()>;
  /// Prepares a call that can be sent again and again. It always uses the present session, even if that has changed since. The
  /// request is an object whose members have the backend's names. `end` is the real time at which waiting for an answer ends.
  Sender Prepare(const PlayFabCall& call, Json request, double end);
  Task<PlayFabResult> Send(const PlayFabCall& call, Json request);
  /// The player to whom the session belongs.
  const std::string& playerId() const { return m_playerId; }
  /// Uses the session of another client, which has logged the same player in again.
  void ContinueAs(const PlayFabClient& newer);

 private:
  Task<PlayFabResult> Post(PlayFabPost post, bool isLogin);
  std::string UrlOf(const std::string& path) const;
  std::vector<HttpHeader> HeadersFor(Credential credential) const;
  void KeepSession(const Json& answer);

  std::string m_playerId;
  std::string m_sessionTicket;
  std::string m_entityToken;
};
