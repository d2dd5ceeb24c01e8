#include "localworld/matches/LocalGameServer.h"

#include "engine/base/Log.h"

LocalGameServer::LocalGameServer(World& world, LocalMatchmaker& matchmaker, uint16_t port, std::unique_ptr<Transport> transport)
    : m_matchmaker(matchmaker), m_net(world) {
  RegisterGameServerMessages();
  if (!m_net.Start(std::move(transport), port)) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  matchmaker.gameServerPort = m_net.port();
  m_net.Handle<JoinMessage>(*this, [this](NetConnection& player, const JoinMessage& message) { Join(player, message); });
}

void LocalGameServer::Join(NetConnection& player, const JoinMessage& message) {
  std::shared_ptr<LocalRoom> place = m_matchmaker.RoomOf(message.matchmakingTicket);
  if (!place) place = std::make_shared<LocalRoom>(LocalRoom{RandomDigits(16), {}, {}});  // joined by hand, without a match
  auto [room, isNew] = m_rooms.try_emplace(place->id, Room{place, {}});
  room->second.players.push_back(&player);
  LogInfo("A player joins room {}", place->id);
  player.Send(message);
  if (isNew) Hold(place->id).Forget();
}

Task<> LocalGameServer::Hold(std::string roomId) {
  Wait battle = RealSeconds(roomSeconds);
  co_await battle;
  auto room = m_rooms.extract(roomId);
  if (room.empty()) co_return;
  LogInfo("Room {} ends", roomId);
  m_matchmaker.EndRoom(*room.mapped().place);
  for (Ref<NetConnection>& player : room.mapped().players)
    if (player) Leave(*player, true);
}

void LocalGameServer::Leave(NetConnection& player, bool told) {
  if (told) player.Send(RoomDisconnectMessage{RoomDisconnectMessage::ENDED});
  player.Disconnect();
}

void LocalGameServer::EndRooms(bool told) {
  m_rooms.clear();
  m_matchmaker.EndAllRooms();
  for (NetConnection* player : m_net.Connections()) Leave(*player, told);
}
