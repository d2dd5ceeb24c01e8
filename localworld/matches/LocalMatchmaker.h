#pragma once
#include "game/contracts/MatchmakerRecords.h"
#include "localworld/backend/LocalBackend.h"

/// A battle to which the matchmaker sends players.
struct LocalRoom {
  std::string id;
  std::string arenaId;
  std::map<std::string, std::string> players;  // the players who may join it, by their tickets
  PlayerInfoForClient bot;                     // the bot that plays if there is no other player
  bool isLesson = false;                       // whether it is against the tutorial's guide
  bool isOpen = false;                         // whether somebody has joined
  bool isFriendly = false;                     // whether friends fight here; then they get nothing
};

/// Replaces the matchmaker. It finds two players who search for the same kind of battle and have similar teams. Friends can have
/// any teams. If nobody is found soon, the player meets a bot.
class LocalMatchmaker {
 public:
  /// The backend's faults also work for its calls.
  LocalMatchmaker(WebServer& server, LocalBackend& backend);

  static constexpr size_t ticketSize = 32;

  double secondsUntilBot = 1.5;  // clients ask every two seconds
  uint16_t gameServerPort = 7777;

  /// Null if the ticket has no match yet.
  std::shared_ptr<LocalRoom> RoomOf(const std::string& ticket) const;
  /// From now on nobody can join it.
  void EndRoom(const LocalRoom& room);
  void EndAllRooms();

 private:
  struct Search {
    std::string playerId;
    ClientCreateTicketRequest wish;
    MonsterTeamInBattle team;
    double since = 0, askedAt = 0;    // real time; a client that hasn't asked for some time has gone
    std::shared_ptr<LocalRoom> room;  // null until a match is found
    bool told = false;                // whether the client knows of the match
  };
  template <class Q, class A> void Offer(WebServer& server, std::string path, A (LocalMatchmaker::*answer)(const Q&));
  ClientCheckVersionResponse CheckVersion(const ClientCheckVersionRequest& request);
  ClientCreateTicketResponse CreateTicket(const ClientCreateTicketRequest& request);
  ClientMatchmakeResponse Matchmake(const ClientMatchmakeRequest& request);
  ClientCancelMatchmakeResponse Cancel(const ClientCancelMatchmakeRequest& request);
  ClientValidateRoomResponse ValidateRoom(const ClientValidateRoomRequest& request);

  void FindOpponent(const std::string& ticket, Search& search);
  static bool Fit(const Search& one, const Search& other);
  void OpenRoom(const std::vector<std::string>& tickets);
  std::vector<PlayerInfoForClient> EnemiesOf(const std::string& ticket, const LocalRoom& room);
  /// Stores what the player needs to come back to an unfinished battle. Empty if there is none.
  void StoreReconnection(const std::string& playerId, std::string data);

  LocalBackend& m_backend;
  std::map<std::string, Search> m_searches;  // by their tickets
};
