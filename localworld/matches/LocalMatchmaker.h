#pragma once
#include "game/contracts/MatchmakerRecords.h"
#include "localworld/backend/LocalBackend.h"

/// A battle's place on the game server.
struct LocalRoom {
  std::string id;
  std::string arenaId;
  std::map<std::string, std::string> players;  // who may join it, by ticket
  PlayerInfoForClient bot;                     // who comes when no other player does
  bool isLesson = false;                       // with the tutorial's guide
  bool isOpen = false;                         // somebody has come
  bool isFriendly = false;                     // friends who have found each other fight for nothing
};

/// Stands in for the matchmaker. Two who search for the same with teams alike meet, friends with any; who finds nobody soon meets
/// a bot.
class LocalMatchmaker {
 public:
  /// Its calls misbehave through the backend's faults.
  LocalMatchmaker(WebServer& server, LocalBackend& backend);

  static constexpr size_t ticketSize = 32;

  double secondsUntilBot = 1.5;  // clients ask every two seconds
  uint16_t gameServerPort = 7777;

  /// None for a ticket that isn't matched.
  std::shared_ptr<LocalRoom> RoomOf(const std::string& ticket) const;
  /// Nobody can join it any more.
  void EndRoom(const LocalRoom& room);
  void EndAllRooms();

 private:
  struct Search {
    std::string playerId;
    ClientCreateTicketRequest wish;
    MonsterTeamInBattle team;
    double since = 0, askedAt = 0;    // real time; who no longer asks has gone
    std::shared_ptr<LocalRoom> room;  // once matched
    bool told = false;                // of the match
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
  /// What the player needs to come back to an unfinished battle; empty when there is none.
  void StoreReconnection(const std::string& playerId, std::string data);

  LocalBackend& m_backend;
  std::map<std::string, Search> m_searches;  // by ticket
};
