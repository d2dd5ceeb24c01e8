// Calls for players' data, title data, items, leaderboards and news.
#include "game/backend/PlayFabAnswers.h"
#include "game/backend/PlayfabService.h"

namespace {
struct StatisticValue {
  std::string StatisticName;
  int Value = 0;
  uint32_t Version = 0;
  DESCRIBE(StatisticValue, Nothing, FIELDS(StatisticName, Value, Version))
};

struct PlayerLeaderboardEntry {
  std::string PlayFabId;
  std::string DisplayName;
  int Position = 0;
  int StatValue = 0;
  PlayerProfileModel Profile;
  DESCRIBE(PlayerLeaderboardEntry, Nothing, FIELDS(PlayFabId, DisplayName, Position, StatValue, Profile))
};

std::vector<StatisticsData> Statistics(const Json& list) {
  std::vector<StatisticsData> statistics;
  for (auto& [name, value, version] : ReadAnswer<std::vector<StatisticValue>>(list)) statistics.push_back({value, version, name});
  return statistics;
}

Json BoardRequest(const std::string& statisticName, int maxResults) {
  Json constraints = WriteJson(PlayerProfileViewConstraints{.ShowAvatarUrl = true, .ShowDisplayName = true});
  return Json::Object(
      {{"StatisticName", statisticName}, {"MaxResultsCount", maxResults}, {"ProfileConstraints", std::move(constraints)}});
}

Task<OnlineAnswer<IOnlineService::Leaderboard>> Board(Owner&, Task<PlayFabResult> run, bool withAvatars) {
  PlayFabResult result = co_await run;
  auto wire = AnswerOf<std::vector<PlayerLeaderboardEntry>>(result, "Leaderboard");
  OnlineAnswer<IOnlineService::Leaderboard> answer{OutcomeOf(result)};
  for (auto& entry : wire.result)
    answer.result.push_back({entry.DisplayName, entry.PlayFabId, entry.Position, entry.StatValue,
                             withAvatars ? entry.Profile.AvatarUrl : std::string()});
  co_return answer;
}

/// Leaves `out` empty if the answer doesn't have the part, or if it has the wrong type.
template <class T> void ReadPart(const Json& payload, const char* name, std::optional<T>& out) {
  constexpr bool isList = requires(T & part) { part.back(); };
  const Json& part = payload[name];
  if (isList ? part.IsList() : part.IsObject())
    out = ReadAnswer<T>(part);
  else if (!part.IsNull())
    LogWarning("[PlayfabService] The backend's answer has another form: {} is {}", name, part.KindName());
}

void ReadRecords(const Json& payload, const char* name, std::optional<UserDataRecords>& out) {
  ReadPart(payload, name, out);
  if (out)
    for (auto& [key, value] : payload[name].members()) (*out)[key].isKnown = value["Value"].IsText();
}
}  // namespace

GetPlayerCombinedInfoResultData ReadCombinedInfo(const Json& answer, bool withAccountInfo) {
  GetPlayerCombinedInfoResultData data;
  const Json& payload = answer["InfoResultPayload"];
  data.PlayerId = TextOf(answer["PlayFabId"]);
  if (withAccountInfo && payload.Has("AccountInfo")) data.AccountInfo = PlayerOf(payload["AccountInfo"]);
  if (payload.Has("PlayerStatistics")) data.PlayerStatistics = Statistics(payload["PlayerStatistics"]);
  data.TitleData = ReadAnswer<std::map<std::string, std::string>>(payload["TitleData"]);
  ReadPart(payload, "PlayerProfile", data.PlayerProfile);
  ReadRecords(payload, "UserData", data.UserData);
  data.UserDataVersion = ReadAnswer<uint32_t>(payload["UserDataVersion"]);
  ReadPart(payload, "UserInventory", data.UserInventory);
  ReadRecords(payload, "UserReadOnlyData", data.UserReadOnlyData);
  data.UserReadOnlyDataVersion = ReadAnswer<uint32_t>(payload["UserReadOnlyDataVersion"]);
  ReadPart(payload, "UserVirtualCurrency", data.UserVirtualCurrency);
  return data;
}

Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> PlayfabService::GetPlayerCombinedInfo(
    std::string playerId, GetPlayerCombinedInfoRequestParams parameters) {
  parameters.GetCharacterInventories = parameters.GetCharacterList = false;
  if (parameters.GetUserData) m_hasChangedSince = IsChanging();
  Json wanted = WriteJson(parameters, {.leaveNullsOut = true});
  Json request = Json::Object({{"PlayFabId", playerId}, {"InfoRequestParameters", std::move(wanted)}});
  PlayFabCall call{"/Client/GetPlayerCombinedInfo", Credential::SessionTicket, LogLevel::Error, parameters.maxSeconds};
  Task<PlayFabResult> run = Run("GetPlayerCombinedInfo", std::move(call), std::move(request));
  PlayFabResult result = co_await run;
  OnlineAnswer<GetPlayerCombinedInfoResultData> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  if ((*result.Result)["InfoResultPayload"].IsObject())
    answer.result = ReadCombinedInfo(*result.Result, parameters.GetUserAccountInfo);
  else  // it says nothing of the player, which doesn't mean that there is nothing
    static_cast<OnlineOutcome&>(answer) = {.message = "the answer has no payload"};
  co_return answer;
}

Task<OnlineAnswer<GetUserInventoryResponse>> PlayfabService::ClientGetUserInventory(std::string playerId) {
  PlayFabResult result = co_await Run("ClientGetUserInventory", {"/Client/GetUserInventory"});
  OnlineAnswer<GetUserInventoryResponse> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  answer.result.PlayerId = std::move(playerId);
  answer.result.Currencies = ReadAnswer<std::map<std::string, int>>((*result.Result)["VirtualCurrency"]);
  answer.result.Items = ReadAnswer<std::vector<ItemInstanceData>>((*result.Result)["Inventory"]);
  co_return answer;
}

Task<OnlineAnswer<GetItemDefinitionsResponse>> PlayfabService::GetItemCatalog(std::string version) {
  Json request = Json::Object({{"CatalogVersion", version}});
  PlayFabResult result = co_await Run("GetItemCatalog", {"/Client/GetCatalogItems"}, std::move(request));
  OnlineAnswer<GetItemDefinitionsResponse> answer{OutcomeOf(result)};
  if (result.Result) answer.isWhole = ReadAnswer((*result.Result)["Catalog"], answer.result.Items);
  for (ItemDefinition& item : answer.result.Items) {  // the cached catalog doesn't need these
    item.CatalogVersion.clear();
    item.Consumable.reset();
  }
  co_return answer;
}

Task<OnlineOutcome> PlayfabService::ClientUpdateUserData(std::map<std::string, std::string> data) {
  Json request = Json::Object({{"Data", WriteJson(data)}});
  PlayFabCall call{.path = "/Client/UpdateUserData", .failure = LogLevel::Error};
  return OutcomeOf(*this, Run("ClientUpdateUserData", call, std::move(request)));
}

namespace {
Task<OnlineAnswer<GetUserDataResponse>> RecordsOf(Owner&, Task<PlayFabResult> run) {
  PlayFabResult result = co_await run;
  OnlineAnswer<GetUserDataResponse> answer{OutcomeOf(result)};
  if (!result.Result) co_return answer;
  const Json& records = (*result.Result)["Data"];
  answer.isWhole = ReadAnswer(*result.Result, answer.result) && records.IsObject();
  for (auto& [key, record] : records.members()) answer.isWhole &= record["Value"].IsText();
  co_return answer;
}
}  // namespace

Task<OnlineAnswer<GetUserDataResponse>> PlayfabService::ClientGetUserData(std::vector<std::string> keys) {
  Json request = Json::Object({{"PlayFabId", m_playFabId}, {"Keys", WriteJson(keys)}});
  return RecordsOf(*this, Run("ClientGetUserData", {"/Client/GetUserData"}, std::move(request)));
}

Task<OnlineAnswer<GetUserDataResponse>> PlayfabService::ClientGetUserReadOnlyData(std::vector<std::string> keys) {
  Json request = Json::Object({{"PlayFabId", m_playFabId}, {"Keys", WriteJson(keys)}});
  return RecordsOf(*this, Run("ClientGetUserReadOnlyData", {"/Client/GetUserReadOnlyData"}, std::move(request)));
}

Task<OnlineAnswer<std::vector<StatisticsData>>> PlayfabService::ClientGetPlayerStatistics(std::vector<std::string> names) {
  Json request = Json::Object({{"StatisticNames", WriteJson(names)}});
  Task<PlayFabResult> run =
      Run("ClientGetPlayerStatistics", {.path = "/Client/GetPlayerStatistics", .failure = LogLevel::Error}, std::move(request));
  PlayFabResult result = co_await run;
  OnlineAnswer<std::vector<StatisticsData>> answer{OutcomeOf(result)};
  if (result.Result) answer.result = Statistics((*result.Result)["Statistics"]);
  co_return answer;
}

Task<OnlineAnswer<std::map<std::string, std::string>>> PlayfabService::GetTitleData(std::vector<std::string> keys) {
  Json request = Json::Object({{"Keys", WriteJson(keys)}});
  return AnswerOf<std::map<std::string, std::string>>(
      *this, Run("GetTitleData", {.path = "/Client/GetTitleData", .failure = LogLevel::Warning}, std::move(request)), "Data");
}

Task<OnlineAnswer<std::vector<TitleNewsItem>>> PlayfabService::GetTitleNews() {
  return AnswerOf<std::vector<TitleNewsItem>>(
      *this, Run("GetTitleNews", {.path = "/Client/GetTitleNews", .failure = LogLevel::Error}), "News");
}

Task<OnlineAnswer<IOnlineService::Leaderboard>> PlayfabService::GetLeaderboard(std::string statisticName, int startPos,
                                                                               int maxResults) {
  Json request = BoardRequest(statisticName, maxResults);
  request.Set("StartPosition", startPos);
  return Board(*this, Run("GetLeaderboard", {"/Client/GetLeaderboard"}, std::move(request)), true);
}

Task<OnlineAnswer<IOnlineService::Leaderboard>> PlayfabService::GetPersonalLeaderboard(std::string statisticName,
                                                                                       int maxResults) {
  Json request = BoardRequest(statisticName, maxResults);
  return Board(*this, Run("GetPersonalLeaderboard", {"/Client/GetLeaderboardAroundPlayer"}, std::move(request)), false);
}

Task<OnlineAnswer<IOnlineService::Leaderboard>> PlayfabService::GetFriendLeaderboard(std::string statisticName, int maxResults) {
  Json request = BoardRequest(statisticName, maxResults);
  request.Set("StartPosition", 0);
  return Board(*this, Run("GetFriendLeaderboard", {"/Client/GetFriendLeaderboard"}, std::move(request)), false);
}
