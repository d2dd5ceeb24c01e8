#pragma once
#include "engine/net/NetServer.h"
#include "game/contracts/GameServerMessages.h"
#include "localworld/battles/BattleStory.h"
#include "localworld/matches/LocalMatchmaker.h"

/// Replaces the game server. It lets players into their rooms, runs the battles there, and gives the players their rewards.
class LocalGameServer : public Owner {
 public:
  /// It makes its steps in the world's frames. Throws if the port is taken.
  LocalGameServer(World& world, LocalMatchmaker& matchmaker, LocalBackend& backend, uint16_t port,
                  std::unique_ptr<Transport> transport = MakeUdpTransport());

  uint16_t port() const { return m_net.port(); }
  /// Null until the battle has begun, and after its end.
  BattleRoom* RoomOf(const std::string& playerId) const;
  /// Ends all rooms at once, also those that nobody has entered yet. If the players aren't told, their connections seem to be
  /// broken.
  void EndRooms(bool told);
  /// The seed of all following battles. If it is empty, each has its own.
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
  std::map<std::string, Place> m_places;  // by the id of the match
};
