#pragma once
#include "localworld/backend/LocalFaults.h"
#include "localworld/backend/LocalPlayers.h"
#include "localworld/backend/LocalSeasons.h"
#include "localworld/backend/LocalTitle.h"

class LocalBackend;

/// Ends a call with an error of the backend.
struct LocalError {
  int number;
  std::string name;
  std::string message = {};
  int status = 400;
};

/// One call under way, as its handler sees it.
struct LocalCall {
  LocalBackend& backend;
  const Json& request;
  LocalPlayer* player;  // who calls; none for logins

  /// A member of the request; an error without it.
  std::string Text(std::string_view member) const;
  std::string TextOr(std::string_view member, std::string fallback) const;
};

/// Stands in for the hosted backend, with its web interface. Calls and functions are listed in LocalCalls.cpp and
/// functions/Functions.cpp.
class LocalBackend : public Owner {
 public:
  struct Options {
    std::string folder;  // where it keeps its players
    std::string content = "content";
    bool hasBeginners = false;  // new players have nothing yet, and begin with the tutorial
  };
  /// Answers below /Client/, /CloudScript/ and /Profile/, takes faults at /Faults and ends the season at /EndSeason.
  LocalBackend(WebServer& server, Options options);

  LocalFaults faults;
  LocalTitle title;
  LocalPlayers players;
  LocalSeasons seasons;
  bool hasBeginners;  // see Options

  /// A new session for the player: what every login answers.
  Json LogIn(LocalPlayer& player, const Json& infoRequest, bool newlyCreated);
  /// Whose session it is, for the other servers; none for one that isn't known.
  LocalPlayer* PlayerOf(const std::string& sessionTicket);
  /// Puts a catalog item into the inventory, with what its bundle holds.
  ItemInstanceData Grant(LocalPlayer& player, const std::string& itemId);

 private:
  struct Session {
    std::string playerId;
    DateTime end;
  };
  Task<ServerReply> Answer(ServerRequest request);
  ServerReply Carry(const std::string& call, const ServerRequest& request);
  LocalPlayer& Caller(const ServerRequest& request);
  void Begin(LocalPlayer& player);

  std::map<std::string, Session> m_sessions;  // by ticket, and by entity token
};
