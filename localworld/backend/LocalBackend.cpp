#include "localworld/backend/LocalBackend.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "localworld/backend/LocalBots.h"
#include "localworld/backend/LocalCalls.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/lessons/Lessons.h"

namespace {
constexpr double sessionHours = 24;

ServerReply ReplyOf(const Json& envelope, int status) {
  return {status, envelope.Text(), {{"Content-Type", "application/json"}, {"X-RequestId", RandomDigits(32)}}};
}

ServerReply ReplyOf(const LocalError& error) {
  return ReplyOf(Json::Object({{"code", error.status},
                               {"status", error.status == 401 ? "Unauthorized" : "BadRequest"},
                               {"error", error.name},
                               {"errorCode", error.number},
                               {"errorMessage", error.message}}),
                 error.status);
}
}  // namespace

std::string LocalCall::Text(std::string_view member) const {
  const std::string* text = request[member].text();
  if (!text || text->empty()) throw LocalError{1000, "InvalidParams", std::string(member) + " is missing"};
  return *text;
}

std::string LocalCall::TextOr(std::string_view member, std::string fallback) const {
  const std::string* text = request[member].text();
  return text && !text->empty() ? *text : fallback;
}

LocalBackend::LocalBackend(WebServer& server, Options options)
    : title(options.content, Folder(options.folder)),
      players(Folder(options.folder).Path("players")),
      seasons(*this, Folder(options.folder)),
      hasBeginners(options.hasBeginners) {
  AddBots(players, title);
  for (const char* path : {"/Client/", "/CloudScript/", "/Profile/"})
    server.Serve(path, [this](ServerRequest request) { return Answer(std::move(request)); });
  server.Serve("/Faults", [this](ServerRequest request) {
    LocalFault fault;
    Findings wrong = ReadJson(request.body, fault);
    if (wrong.Empty()) faults.Add(fault);
    return DoneTask(ServerReply{wrong.Empty() ? 200 : 400, wrong.Text()});
  });
  server.Serve("/EndSeason", [this](ServerRequest) {
    seasons.End();
    return DoneTask(ServerReply{200, ""});
  });
}

Task<ServerReply> LocalBackend::Answer(ServerRequest request) {
  std::string call = request.path.substr(request.path.rfind('/') + 1);
  return faults.Answer(call, [this, call, request = std::move(request)] { return Carry(call, request); });
}

ServerReply LocalBackend::Carry(const std::string& call, const ServerRequest& request) {
  const LocalHandler* handler = FindLocalCall(request.path);
  if (!handler) return ReplyOf(LocalError{1131, "InvalidAPIEndpoint", {}, 404});
  ParsedJson body = ParseJson(request.body);
  if (!body || !body.json.IsObject()) return ReplyOf(LocalError{1071, "InvalidRequest", body.failure});
  try {
    LocalCall context{*this, body.json, handler->kind == LocalHandler::Kind::Login ? nullptr : &Caller(request)};
    Json data = handler->answer(context);
    if (handler->kind == LocalHandler::Kind::Changes) players.Save(*context.player);
    LogInfo("{} {}", call, context.player ? context.player->id : "");
    return ReplyOf(Json::Object({{"code", 200}, {"status", "OK"}, {"data", std::move(data)}}), 200);
  } catch (const LocalError& error) {
    LogInfo("{} refused: {} {}", call, error.name, error.message);
    return ReplyOf(error);
  }
}

LocalPlayer& LocalBackend::Caller(const ServerRequest& request) {
  bool client = request.path.starts_with("/Client/");
  auto session = m_sessions.find(request.Header(client ? "X-Authorization" : "X-EntityToken"));
  if (session == m_sessions.end()) throw LocalError{1074, "NotAuthenticated", {}, 401};
  if (session->second.end < Clock().Now()) throw LocalError{1100, "InvalidSessionTicket", {}, 401};
  return *players.Find(session->second.playerId);
}

LocalPlayer* LocalBackend::PlayerOf(const std::string& sessionTicket) {
  auto session = m_sessions.find(sessionTicket);
  bool isOver = session == m_sessions.end() || session->second.end < Clock().Now();
  return isOver ? nullptr : players.Find(session->second.playerId);
}

/// If the tutorial is skipped, the player gets what it would have given: a name, a look, a starter, four hatched monsters and a
/// hat.
void LocalBackend::Begin(LocalPlayer& player) {
  for (const StatisticsData& statistic : OnlinePlayerInfo().GetStatisticsDataArray())
    player.statistics[statistic.Name] = statistic.Value;
  if (hasBeginners) return player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(TutorialStep::CHOOSE_STARTER)));
  ReadJson(title.newPlayer, player).ThrowIfAny();
  for (const Json& item : title.newPlayer["items"].items()) Grant(player, item.AsText());
  GrantPlainClothes(*this, player);
  // Otherwise the egg of the player's first chest would hatch first, and this one would wait for hours.
  for (const ItemInstanceData& item : player.inventory)
    if (EggDefOf(*this, item)) ContainerTimers(player, UNLOCKING_EGGS_KEY).Start(item.ItemInstanceId);
  size_t number = 1;
  while (players.FindByName("Trainer " + std::to_string(number))) number++;
  if (player.displayName.empty()) player.displayName = "Trainer " + std::to_string(number);
  const Json::Items& looks = title.newPlayer["looks"].items();
  player.SetReadOnlyData(TRAINER_SKIN_DATA_KEY, looks.at((number - 1) % looks.size()).Text());
}

Json LocalBackend::LogIn(LocalPlayer& player, const Json& infoRequest, bool newlyCreated) {
  if (newlyCreated) Begin(player);
  if (!player.displayName.empty()) GrantPlainClothes(*this, player);  // for players who are older than these clothes
  ProvideForLesson(*this, player);
  seasons.Update();
  Json answer =
      Json::Object({{"PlayFabId", player.id}, {"NewlyCreated", newlyCreated}, {"LastLoginTime", player.lastLogin.Text()}});
  player.lastLogin = Clock().Now();
  players.Save(player);

  Session session{player.id, Clock().Now() + TimeSpan::Hours(sessionHours)};
  std::string ticket = player.id + "-" + RandomDigits(32), token = RandomDigits(64);
  m_sessions[ticket] = m_sessions[token] = session;
  answer.Set("SessionTicket", ticket);
  Json entity = Json::Object({{"Id", player.entityId}, {"Type", "title_player_account"}});
  answer.Set("EntityToken",
             Json::Object({{"EntityToken", token}, {"TokenExpiration", session.end.Text()}, {"Entity", std::move(entity)}}));
  answer.Set("InfoResultPayload", CombinedInfo(*this, player, infoRequest));
  return answer;
}

ItemInstanceData LocalBackend::Grant(LocalPlayer& player, const std::string& itemId) {
  auto item = std::ranges::find(title.catalog, itemId, &ItemDefinition::ItemId);
  if (item == title.catalog.end()) throw std::runtime_error("the catalog has no " + itemId);
  ItemInstanceData granted;
  granted.ItemId = item->ItemId;
  granted.ItemClass = item->ItemClass;
  granted.DisplayName = item->DisplayName;
  granted.CatalogVersion = item->CatalogVersion;
  granted.ItemInstanceId = RandomDigits(16);
  granted.PurchaseDate = Clock().Now();
  player.inventory.push_back(granted);
  if (item->Bundle)
    for (auto& [code, amount] : item->Bundle->BundledVirtualCurrencies) player.currencies[code] += int(amount);
  return granted;
}
