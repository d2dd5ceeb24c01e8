#pragma once
#include "game/backend/PlayFabHttp.h"

/// Which credential a call carries.
enum class Credential { None, SessionTicket, EntityToken };

struct PlayFabCall {
  std::string path;
  Credential credential = Credential::SessionTicket;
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

  /// The members of the request, an object, are named as the backend wants them.
  Task<PlayFabResult> Send(PlayFabCall call, Json request);

 private:
  std::string UrlOf(const std::string& path) const;
  std::vector<HttpHeader> HeadersFor(Credential credential) const;
  void KeepSession(const Json& answer);

  std::string m_sessionTicket;
  std::string m_entityToken;
};
