#pragma once
#include "localworld/backend/LocalFaults.h"
#include "localworld/backend/LocalPlayers.h"
#include "localworld/backend/LocalSeasons.h"
#include "localworld/backend/LocalTitle.h"

class LocalBackend;

/// Thrown to answer a call with an error of the backend.
struct LocalError {
  int number;
  std::string name;
  std::string message = {};
  int status = 400;
};

/// A call that is being answered.
struct LocalCall {
  LocalBackend& backend;
  const Json& request;
  LocalPlayer* player;  // the player who calls; null for logins

  /// A member of the request. Throws if there is none.
  std::string Text(std::string_view member) const;
  std::string TextOr(std::string_view member, std::string fallback) const;
};

/// Replaces the hosted backend, with the same web interface. All calls are listed in LocalCalls.cpp, and all functions in
/// functions/Functions.cpp.
class LocalBackend : public Owner {
 public:
  struct Options {
    std::string folder;  // where players are stored
    std::string content = "content";
    bool hasBeginners = false;  // whether new players begin with the tutorial, and have nothing yet
  };
  /// Answers requests below /Client/, /CloudScript/ and /Profile/. Besides, /Faults makes calls fail, and /EndSeason ends the
  /// season.
  LocalBackend(WebServer& server, Options options);

  LocalFaults faults;
  LocalTitle title;
  LocalPlayers players;
  LocalSeasons seasons;
  bool hasBeginners;  // see Options

  /// Begins a session for the player. Returns what every login answers.
  Json LogIn(LocalPlayer& player, const Json& infoRequest, bool newlyCreated);
  /// The player to whom a session belongs, for the other servers. Null if it is unknown.
  LocalPlayer* PlayerOf(const std::string& sessionTicket);
  /// Adds an item of the catalog to the inventory. If it is a bundle, its contents are added, too.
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

  std::map<std::string, Session> m_sessions;  // by their tickets and entity tokens
};
