#pragma once
#include "engine/net/NetServer.h"
#include "game/contracts/GameServerMessages.h"
#include "localworld/battles/BattleStory.h"
#include "localworld/matches/LocalMatchmaker.h"

/// Stands in for the game server: lets players into their rooms, where battles are decided, and pays what they earn.
class LocalGameServer : public Owner {
 public:
  /// Takes part in the world's frames. Throws when the port is taken.
  LocalGameServer(World& world, LocalMatchmaker& matchmaker, LocalBackend& backend, uint16_t port,
                  std::unique_ptr<Transport> transport = MakeUdpTransport());

  uint16_t port() const { return m_net.port(); }
  /// None before somebody came, and after the end.
  BattleRoom* RoomOf(const std::string& playerId) const;
  /// Ends all rooms now, also for those who are on their way into one. Untold, it looks like a broken line to them.
  void EndRooms(bool told);
  /// Of the next battles; by default each has its own.
  std::optional<uint64_t> seed;

 private:
  struct Place {
    std::shared_ptr<LocalRoom> match;
    Owned<BattleRoom> room;
    Owned<BattleStory> story;
  };
  void Join(NetConnection& client, const JoinMessage& message);
  static std::shared_ptr<LocalRoom> MakeTrial(const std::string& playerId);
  void Open(Place& place);
  void Reward(Place& place);
  void Update(float seconds);
  static void Close(const Place& place);
  static void SendAway(NetConnection& client, bool told);

  LocalMatchmaker& m_matchmaker;
  LocalBackend& m_backend;
  NetServer m_net;
  std::map<std::string, Place> m_places;  // by the match's id
};
