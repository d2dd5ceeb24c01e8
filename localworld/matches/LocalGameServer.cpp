#include "localworld/matches/LocalGameServer.h"

#include "engine/base/Log.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/battle/classes.h"
#include "localworld/battles/Rewards.h"
#include "localworld/lessons/LessonBattles.h"

LocalGameServer::LocalGameServer(World& world, LocalMatchmaker& matchmaker, LocalBackend& backend, uint16_t port,
                                 std::unique_ptr<Transport> transport)
    : m_matchmaker(matchmaker), m_backend(backend), m_net(world) {
  RegisterGameServerMessages();
  RegisterBattleClasses();
  if (!m_net.Start(std::move(transport), port)) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  Ref<Object> interest = world.Create("RoomInterestManagement");
  world.SurviveScenes(*interest);
  m_net.interest = &interest->Add<RoomInterestManagement>();
  matchmaker.gameServerPort = m_net.port();
  m_net.Handle<JoinMessage>(*this, [this](NetConnection& client, const JoinMessage& message) { Join(client, message); });
  m_net.disconnected.Connect(*this, [this](NetConnection& client) {
    for (auto& [id, place] : m_places) place.room->Leave(client);
  });
  world.At(Phase::Tweens).Connect(*this, [this] { Update(Time().delta); });
}

// --- Guests ---

void LocalGameServer::Join(NetConnection& client, const JoinMessage& message) {
  for (auto& [id, place] : m_places)  // so that nobody is in two rooms, or twice in one
    if (std::ranges::count(place.room->battle().audience, &client) > 0)
      return LogInfo("A client in room {} asks to come in again", id);
  std::shared_ptr<LocalRoom> match = m_matchmaker.RoomOf(message.matchmakingTicket);
  if (!match && m_backend.players.Find(message.matchmakingTicket)) match = MakeTrial(message.matchmakingTicket);
  if (!match) return SendAway(client, true);  // the battle is already over, or never existed
  Place& place = m_places[match->id];
  if (!place.room) {
    place.match = match;
    Open(place);
  }
  const std::string& playerId = match->players[message.matchmakingTicket];
  client.Send(message);
  LogInfo("{} comes into room {}", playerId, match->id);
  place.room->Join(client, playerId);
}

/// The developer's console can join with a player's id instead of a ticket. As anybody may know an id, the battle brings nothing.
std::shared_ptr<LocalRoom> LocalGameServer::MakeTrial(const std::string& playerId) {
  auto match = std::make_shared<LocalRoom>();
  match->id = RandomDigits(16);
  match->players[playerId] = playerId;
  match->isFriendly = true;
  return match;
}

void LocalGameServer::Open(Place& place) {
  place.match->isOpen = true;
  uint64_t battleSeed = seed.value_or(Random().Bits());
  Random random(battleSeed);
  std::vector<Combatant> guests;
  for (auto& [ticket, playerId] : place.match->players) {
    LocalPlayer* player = m_backend.players.Find(playerId);
    guests.push_back(player ? CombatantFor(*player) : MakeBot({5, 5, 5, 5, 5}, random));
    guests.back().info.playerId = playerId;
    guests.back().info.isBot = false;
    if (guests.back().team.GetNumMonsters() == 0) guests.back().team = MakeBot({1}, random).team;  // borrowed monsters
  }
  if (place.match->isLesson) {
    const LocalPlayer& beginner = *m_backend.players.Find(guests[0].info.playerId);
    PrepareForLesson(guests[0], beginner);
    guests.push_back(MakeGuide(guests[0], beginner, random));
  }
  if (guests.size() < 2) {
    std::vector<int> levels = LevelsAgainst(guests[0].team, int(guests[0].info.playerFame));
    const PlayerInfoForClient& announced = place.match->bot;
    const LocalPlayer* bot = m_backend.players.Find(announced.PlayerId);
    guests.push_back(bot ? CombatantFor(*bot, levels, random) : MakeBot(levels, random));
    guests[1].info.playerFame = announced.Fame;
  }
  place.room = Make<BattleRoom>(m_net, std::array{std::move(guests[0]), std::move(guests[1])}, battleSeed);
  if (place.match->isLesson)
    place.room->kind =
        HasTest(*m_backend.players.Find(place.room->player(0).PlayerId())) ? BattleRoom::Kind::Test : BattleRoom::Kind::Lesson;
  place.story = Make<BattleStory>(*place.room);
  place.room->decided.Connect(*this, [this, &place] { Reward(place); });
}

BattleRoom* LocalGameServer::RoomOf(const std::string& playerId) const {
  for (auto& [id, place] : m_places)
    for (auto& [ticket, player] : place.match->players)
      if (player == playerId) return place.room.Get();
  return nullptr;
}

// --- The end ---

/// When the winner is known, nobody can join any more.
void LocalGameServer::Reward(Place& place) {
  m_matchmaker.EndRoom(*place.match);
  for (size_t i = 0; i < 2; i++) {
    Player& player = place.room->player(i);
    BattleRewardData reward = GiveReward(m_backend, *place.room, i, place.match->isFriendly);
    LogInfo("{} gets {} gold and {} fame points{}", player.PlayerId(), reward.gold, reward.famePoints,
            reward.ContainsChest() ? ", and a chest" : "");
    if (NetConnection* client = player.owner())
      place.room->battle().ToOne(*client, &Battle::TargetSetReceivedReward, std::optional(reward));
  }
}

void LocalGameServer::Update(float seconds) {
  for (auto place = m_places.begin(); place != m_places.end();) {
    place->second.room->Update(seconds);
    if (place->second.room->IsOver()) {
      Close(place->second);
      place = m_places.erase(place);
    } else {
      ++place;
    }
  }
}

void LocalGameServer::Close(const Place& place) {
  LogInfo("Room {} ends", place.match->id);
  for (const Ref<NetConnection>& client : place.room->battle().audience)
    if (client) SendAway(*client, true);
}

void LocalGameServer::SendAway(NetConnection& client, bool told) {
  if (told) client.Send(RoomDisconnectMessage{RoomDisconnectMessage::ENDED});
  client.Disconnect();
}

void LocalGameServer::EndRooms(bool told) {
  m_places.clear();
  m_matchmaker.EndAllRooms();
  for (NetConnection* client : m_net.Connections()) SendAway(*client, told);
}
