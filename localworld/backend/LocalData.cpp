// Calls for the data of players and of the title, and for rankings.
#include <algorithm>

#include "engine/base/Json.h"
#include "localworld/backend/LocalCalls.h"

namespace {
/// The entries with these keys, or all if there is no list of keys.
template <class M> M Choose(const M& all, const Json& keys) {
  if (!keys.IsList()) return all;
  M chosen;
  for (const Json& key : keys.items())
    if (auto entry = all.find(key.AsText()); entry != all.end()) chosen.insert(*entry);
  return chosen;
}

Json Statistics(const LocalPlayer& player, const Json& names) {
  Json list = Json::List();
  for (auto& [name, value] : Choose(player.statistics, names))
    list.Add(Json::Object({{"StatisticName", name}, {"Value", value}, {"Version", 0}}));
  return list;
}

Json Profile(const LocalPlayer& player, const Json& constraints) {
  Json profile = Json::Object({{"PlayerId", player.id}});
  if (constraints.IsNull() || constraints["ShowDisplayName"] == Json(true)) profile.Set("DisplayName", player.displayName);
  if (constraints["ShowAvatarUrl"] == Json(true)) profile.Set("AvatarUrl", player.avatarUrl);
  if (constraints["ShowCreated"] == Json(true)) profile.Set("Created", player.created.Text());
  if (constraints["ShowLastLogin"] == Json(true)) profile.Set("LastLogin", player.lastLogin.Text());
  return profile;
}

/// All players who have this statistic and a name, the best one first.
std::vector<const LocalPlayer*> Ranking(const LocalBackend& backend, const std::string& statistic) {
  std::vector<const LocalPlayer*> players;
  for (auto* some : {&backend.players.All(), &backend.players.Bots()})
    for (auto& [id, player] : *some)
      if (player.statistics.contains(statistic) && !player.displayName.empty()) players.push_back(&player);
  std::ranges::stable_sort(players, std::greater(), [&](const LocalPlayer* player) { return player->statistics.at(statistic); });
  return players;
}

Json Board(LocalCall& call, const std::vector<const LocalPlayer*>& ranking, int64_t first) {
  std::string statistic = call.Text("StatisticName");
  int64_t count = std::clamp<int64_t>(call.request["MaxResultsCount"].AsWhole().value_or(10), 1, 100);
  first = std::max<int64_t>(first, 0);
  Json entries = Json::List();
  for (int64_t place = first; place < std::min(first + count, int64_t(ranking.size())); place++) {
    const LocalPlayer& player = *ranking[size_t(place)];
    Json entry = Json::Object({{"PlayFabId", player.id},
                               {"DisplayName", player.displayName},
                               {"Position", place},
                               {"StatValue", player.statistics.at(statistic)}});
    if (const Json& constraints = call.request["ProfileConstraints"]; !constraints.IsNull())
      entry.Set("Profile", Profile(player, constraints));
    entries.Add(std::move(entry));
  }
  return Json::Object({{"Leaderboard", std::move(entries)}, {"Version", 0}});
}
}  // namespace

Json AccountInfo(const LocalPlayer& player, bool own) {
  Json info = Json::Object({{"PlayFabId", player.id}, {"Created", player.created.Text()}});
  Json titleInfo = Json::Object({{"Created", player.created.Text()}});
  if (!player.displayName.empty()) titleInfo.Set("DisplayName", player.displayName);
  info.Set("TitleInfo", std::move(titleInfo));
  if (own && !player.email.empty()) info.Set("PrivateInfo", Json::Object({{"Email", player.email}}));
  return info;
}

Json CombinedInfo(const LocalBackend& backend, const LocalPlayer& player, const Json& wanted) {
  auto wants = [&](const char* flag) { return wanted[flag] == Json(true); };
  Json info = Json::Object({{"UserDataVersion", 0}, {"UserReadOnlyDataVersion", 0}});
  info.Set("AccountInfo", AccountInfo(player, true));  // like the hosted service, it is sent even if nobody asks for it
  if (wants("GetPlayerProfile")) info.Set("PlayerProfile", Profile(player, wanted["ProfileConstraints"]));
  if (wants("GetPlayerStatistics")) info.Set("PlayerStatistics", Statistics(player, wanted["PlayerStatisticNames"]));
  if (wants("GetTitleData")) info.Set("TitleData", WriteJson(Choose(backend.title.data, wanted["TitleDataKeys"])));
  if (wants("GetUserInventory")) info.Set("UserInventory", WriteJson(player.inventory, {.leaveNullsOut = true}));
  if (wants("GetUserVirtualCurrency")) info.Set("UserVirtualCurrency", WriteJson(player.currencies));
  if (wants("GetUserData")) {
    info.Set("UserData", WriteJson(Choose(player.data, wanted["UserDataKeys"])));
    info.Set("UserDataVersion", player.dataVersion);
  }
  if (wants("GetUserReadOnlyData")) {
    info.Set("UserReadOnlyData", WriteJson(Choose(player.readOnlyData, wanted["UserReadOnlyDataKeys"])));
    info.Set("UserReadOnlyDataVersion", player.readOnlyDataVersion);
  }
  return info;
}

Json GetPlayerCombinedInfo(LocalCall& call) {
  if (std::string id = call.TextOr("PlayFabId", call.player->id); id != call.player->id)
    throw LocalError{1089, "NotAuthorized", "only the own record can be read"};
  Json info = CombinedInfo(call.backend, *call.player, call.request["InfoRequestParameters"]);
  return Json::Object({{"PlayFabId", call.player->id}, {"InfoResultPayload", std::move(info)}});
}

namespace {
Json Records(LocalCall& call, const UserDataRecords& all, uint32_t version) {
  bool own = call.TextOr("PlayFabId", call.player->id) == call.player->id;  // players can't read each other's data
  UserDataRecords data = own ? Choose(all, call.request["Keys"]) : UserDataRecords();
  return Json::Object({{"Data", WriteJson(data)}, {"DataVersion", version}});
}
}  // namespace

Json GetUserData(LocalCall& call) { return Records(call, call.player->data, call.player->dataVersion); }
Json GetUserReadOnlyData(LocalCall& call) { return Records(call, call.player->readOnlyData, call.player->readOnlyDataVersion); }

Json UpdateUserData(LocalCall& call) {
  const Json::Members& changes = call.request["Data"].members();
  if (changes.size() > 10) throw LocalError{1000, "InvalidParams", "more than 10 keys"};
  for (auto& [key, value] : changes) {
    if (value.IsNull())
      call.player->data.erase(key);
    else
      call.player->SetData(key, value.AsText());
  }
  return Json::Object({{"DataVersion", call.player->dataVersion}});
}

Json GetPlayerStatistics(LocalCall& call) {
  return Json::Object({{"Statistics", Statistics(*call.player, call.request["StatisticNames"])}});
}

Json GetTitleData(LocalCall& call) {
  return Json::Object({{"Data", WriteJson(Choose(call.backend.title.data, call.request["Keys"]))}});
}

Json GetTitleNews(LocalCall& call) { return Json::Object({{"News", WriteJson(call.backend.title.news)}}); }

Json GetLeaderboard(LocalCall& call) {
  return Board(call, Ranking(call.backend, call.Text("StatisticName")), call.request["StartPosition"].AsWhole().value_or(0));
}

Json GetLeaderboardAroundPlayer(LocalCall& call) {
  std::vector<const LocalPlayer*> ranking = Ranking(call.backend, call.Text("StatisticName"));
  int64_t own = std::ranges::find(ranking, call.player) - ranking.begin();
  return Board(call, ranking, own - call.request["MaxResultsCount"].AsWhole().value_or(10) / 2);
}

Json GetFriendLeaderboard(LocalCall& call) {
  std::vector<const LocalPlayer*> ranking = Ranking(call.backend, call.Text("StatisticName"));
  std::erase_if(ranking, [&](const LocalPlayer* player) {
    return player != call.player && std::ranges::none_of(call.player->friends, [&](const LocalFriend& known) {
             return known.id == player->id && known.status == Friend::ConfirmationStatus::Confirmed;
           });
  });
  return Board(call, ranking, 0);
}

Json WritePlayerEvent(LocalCall& call) {
  call.Text("EventName");
  return Json::Object({{"EventId", RandomDigits(32)}});
}
