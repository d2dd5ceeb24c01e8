#include "localworld/matches/LocalMatchmaker.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "localworld/backend/LocalBots.h"
#include "localworld/battles/Combatant.h"
#include "localworld/lessons/LessonBattles.h"

namespace {
constexpr const char* host = "127.0.0.1";

PlayerInfoForClient InfoOf(const LocalPlayer& player) {
  PlayerInfoForClient info;
  info.DisplayName = player.displayName;
  info.PlayerId = player.id;
  if (auto fame = player.statistics.find(FAME_KEY); fame != player.statistics.end()) info.Fame = uint32_t(fame->second);
  Skin skin;
  if (ReadJson(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY), skin).Empty()) info.skin = skin;
  info.outfit = OutfitOf(player, skin.gender);
  return info;
}

/// Chooses a bot with about as much fame as the player.
PlayerInfoForClient BotFor(uint32_t fame, const LocalPlayers& players) {
  Random chance(Random().Bits());
  const LocalPlayer& bot = AnyBotNear(int(fame + fame / 20), players, chance);
  PlayerInfoForClient info;
  info.DisplayName = bot.displayName;
  info.PlayerId = bot.id;
  info.Fame = uint32_t(bot.statistics.at(FAME_KEY));
  info.IsBot = true;
  return info;
}
}  // namespace

template <class Q, class A>
void LocalMatchmaker::Offer(WebServer& server, std::string path, A (LocalMatchmaker::*answer)(const Q&)) {
  std::string call = path.substr(path.rfind('/') + 1);
  server.Serve(path, [this, call, answer](ServerRequest request) {
    return m_backend.faults.Answer(call, [this, answer, body = std::move(request.body)] {
      Q question;
      Findings wrong = ReadJson(body, question);
      if (!wrong.Empty()) return ServerReply{400, wrong.Text()};
      return ServerReply{200, WriteJson((this->*answer)(question)).Text(), {{"Content-Type", "application/json"}}};
    });
  });
}

LocalMatchmaker::LocalMatchmaker(WebServer& server, LocalBackend& backend) : m_backend(backend) {
  Offer(server, "/api/matchmaker/clientCheckVersion", &LocalMatchmaker::CheckVersion);
  Offer(server, "/api/matchmaker/clientValidateRoom", &LocalMatchmaker::ValidateRoom);
  Offer(server, "/api/MatchMaker/clientCreateTicket", &LocalMatchmaker::CreateTicket);
  Offer(server, "/api/MatchMaker/clientMatchmake", &LocalMatchmaker::Matchmake);
  Offer(server, "/api/MatchMaker/clientCancelMatchmake", &LocalMatchmaker::Cancel);
}

ClientCheckVersionResponse LocalMatchmaker::CheckVersion(const ClientCheckVersionRequest& request) {
  return {ClientCheckVersionStatus::OK, request.clientVersion};
}

ClientCreateTicketResponse LocalMatchmaker::CreateTicket(const ClientCreateTicketRequest& request) {
  LocalPlayer* player = m_backend.PlayerOf(request.AuthToken);
  if (!player) return {{}, "the session isn't known", PlayerMatchmakingStatus::ERROR};
  auto own = std::ranges::find_if(m_searches, [&](auto& search) { return search.second.playerId == player->id; });
  if (own != m_searches.end() && own->second.room && own->second.room->isOpen) {  // so that nobody is in two battles
    own->second.told = false;
    return {own->first, {}, PlayerMatchmakingStatus::INITIALIZING};
  }
  if (own != m_searches.end()) m_searches.erase(own);
  std::string ticket = RandomDigits(ticketSize);
  m_searches[ticket] = {player->id, request, CombatantFor(*player).team, Time().real, Time().real, {}, false};
  LogInfo("{} searches for a match", player->id);
  return {ticket, {}, PlayerMatchmakingStatus::INITIALIZING};
}

ClientMatchmakeResponse LocalMatchmaker::Matchmake(const ClientMatchmakeRequest& request) {
  ClientMatchmakeResponse report;
  report.Ticket = request.Ticket;
  auto found = m_searches.find(request.Ticket);
  if (found == m_searches.end()) {
    report.Status = PlayerMatchmakingStatus::INAVLID_TICKET;
    report.ErrorMessage = "the ticket isn't known";
    return report;
  }
  Search& search = found->second;
  search.askedAt = Time().real;
  if (!search.room) FindOpponent(request.Ticket, search);
  if (!search.room) {
    bool friendly = !search.wish.PartyPass.empty();
    report.Status = friendly ? PlayerMatchmakingStatus::WAITING_FOR_PARTY : PlayerMatchmakingStatus::WAITING_FOR_MATCH;
    return report;
  }
  report.Status = std::exchange(search.told, true) ? PlayerMatchmakingStatus::IN_GAME : PlayerMatchmakingStatus::MATCHED;
  report.ServerAddress = host;
  report.ServerPort = gameServerPort;
  report.RoomUID = search.room->id;
  report.ArenaId = search.room->arenaId;
  report.EnemiesPlayerInfo = EnemiesOf(request.Ticket, *search.room);
  return report;
}

void LocalMatchmaker::FindOpponent(const std::string& ticket, Search& search) {
  auto isBeginner = [this](const Search& one) { return HasLesson(*m_backend.players.Find(one.playerId)); };
  if (isBeginner(search)) return OpenRoom({ticket});
  for (auto& [otherTicket, other] : m_searches)
    if (otherTicket != ticket && Fit(search, other) && !isBeginner(other)) return OpenRoom({ticket, otherTicket});
  bool botMayCome = search.wish.PartyPass.empty() && !search.wish.IgnoreBots;
  if (botMayCome && Time().real - search.since >= secondsUntilBot) OpenRoom({ticket});
}

bool LocalMatchmaker::Fit(const Search& one, const Search& other) {
  constexpr double patience = 5;  // seconds; clients ask about once a second, so whoever is silent for longer has gone
  return !other.room && Time().real - other.askedAt <= patience && other.wish.PartyPass == one.wish.PartyPass &&
         other.wish.GameMode == one.wish.GameMode && (!one.wish.PartyPass.empty() || AreAlike(one.team, other.team));
}

void LocalMatchmaker::OpenRoom(const std::vector<std::string>& tickets) {
  auto room = std::make_shared<LocalRoom>();
  room->id = RandomDigits(16);
  LogInfo("Room {} opens for {} players", room->id, tickets.size());
  const LocalPlayer& first = *m_backend.players.Find(m_searches[tickets[0]].playerId);
  PlayerInfoForClient known = InfoOf(first);
  if (first.statistics.contains(FAME_KEY)) room->arenaId = "arena" + std::to_string(GetArenaForFame(int(known.Fame)));
  room->bot = BotFor(known.Fame, m_backend.players);
  room->isLesson = HasLesson(first);
  if (room->isLesson) room->arenaId = "classroom";
  std::string address = std::string(host) + ":" + std::to_string(gameServerPort);
  for (const std::string& ticket : tickets) {
    Search& search = m_searches[ticket];
    search.room = room;
    room->isFriendly |= !search.wish.PartyPass.empty();
    room->players[ticket] = search.playerId;
    StoreReconnection(search.playerId, room->arenaId + "@" + ticket + "@" + address + "@" + room->id);
  }
}

void LocalMatchmaker::StoreReconnection(const std::string& playerId, std::string data) {
  LocalPlayer* player = m_backend.players.Find(playerId);
  if (!player) return;  // somebody who joined by the console
  player->SetReadOnlyData(RECONNECTION_DATA, std::move(data));
  m_backend.players.Save(*player);
}

std::vector<PlayerInfoForClient> LocalMatchmaker::EnemiesOf(const std::string& ticket, const LocalRoom& room) {
  std::vector<PlayerInfoForClient> enemies;
  for (auto& [other, playerId] : room.players)
    if (other != ticket) enemies.push_back(InfoOf(*m_backend.players.Find(playerId)));
  if (enemies.empty()) enemies.push_back(room.bot);
  return enemies;
}

std::shared_ptr<LocalRoom> LocalMatchmaker::RoomOf(const std::string& ticket) const {
  auto search = m_searches.find(ticket);
  return search == m_searches.end() ? nullptr : search->second.room;
}

void LocalMatchmaker::EndRoom(const LocalRoom& room) {
  for (auto& [ticket, playerId] : room.players)
    if (m_searches.erase(ticket)) StoreReconnection(playerId, "");
}

void LocalMatchmaker::EndAllRooms() {
  std::set<std::shared_ptr<LocalRoom>> rooms;
  for (auto& [ticket, search] : m_searches)
    if (search.room) rooms.insert(search.room);
  for (auto& room : rooms) EndRoom(*room);
}

ClientCancelMatchmakeResponse LocalMatchmaker::Cancel(const ClientCancelMatchmakeRequest& request) {
  if (!request.Ticket.IsPresent()) return {true};  // the search hasn't begun yet
  auto search = m_searches.find(request.Ticket);
  if (search == m_searches.end() || search->second.room) return {false};
  LogInfo("{} searches no more", search->second.playerId);
  m_searches.erase(search);
  return {true};
}

ClientValidateRoomResponse LocalMatchmaker::ValidateRoom(const ClientValidateRoomRequest& request) {
  LocalPlayer* player = m_backend.PlayerOf(request.authToken);
  return {std::ranges::any_of(m_searches, [&](auto& search) {
    auto& [ticket, its] = search;
    return player && its.playerId == player->id && its.room && its.room->id == request.roomUID;
  })};
}
