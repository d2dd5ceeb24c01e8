#pragma once
#include <functional>

#include "engine/base/Log.h"
#include "game/backend/PlayFabHttp.h"
#include "game/contracts/OnlineData.h"

/// Which credential a call carries.
enum class Credential { None, SessionTicket, EntityToken };

struct PlayFabCall {
  std::string path;
  Credential credential = Credential::SessionTicket;
  LogLevel failure = LogLevel::Info;  // how grave it is when the game can't have it
  double maxSeconds = longestWait;    // for all attempts
};

/// Speaks with the hosted backend over its web interface, and keeps the session of the last login for all later calls.
class PlayFabClient : public Owner {
 public:
  struct Settings {
    std::string titleId;
    std::string address;  // instead of the title's own: "http://127.0.0.1:8080"
    bool log = false;     // write all requests and answers to the log, without secrets
    double maxSeconds = 30;
  };
  Settings settings;

  using Sender = std::function<Task<PlayFabResult>()>;
  /// A call that can be sent repeatedly: always in the session of this moment, whoever logs in meanwhile.
  /// The members of the request, an object, are named as the backend wants them. No answer is awaited beyond `end`, in real time.
  Sender Prepare(const PlayFabCall& call, Json request, double end);
  Task<PlayFabResult> Send(const PlayFabCall& call, Json request);
  /// Whose session it is.
  const std::string& playerId() const { return m_playerId; }
  /// Takes the session of a newer login of the same player over.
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
