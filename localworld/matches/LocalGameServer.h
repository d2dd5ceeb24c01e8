#pragma once
#include "engine/net/NetServer.h"
#include "game/contracts/GameServerMessages.h"
#include "localworld/matches/LocalMatchmaker.h"

/// Stands in for the game server: lets players into their room, and ends it after a while.
class LocalGameServer : public Owner {
 public:
  /// Takes part in the world's frames. Throws when the port is taken.
  LocalGameServer(World& world, LocalMatchmaker& matchmaker, uint16_t port,
                  std::unique_ptr<Transport> transport = MakeUdpTransport());

  double roomSeconds = 20;  // from the first player on
  uint16_t port() const { return m_net.port(); }
  /// Ends all rooms now, also for those who are on their way into one. Untold, it looks like a broken line to them.
  void EndRooms(bool told);

 private:
  struct Room {
    std::shared_ptr<LocalRoom> place;
    std::vector<Ref<NetConnection>> players;
  };
  void Join(NetConnection& player, const JoinMessage& message);
  Task<> Hold(std::string roomId);
  static void Leave(NetConnection& player, bool told);

  LocalMatchmaker& m_matchmaker;
  NetServer m_net;
  std::map<std::string, Room> m_rooms;  // by id
};
