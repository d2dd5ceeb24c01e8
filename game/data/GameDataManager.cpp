#include "game/data/GameDataManager.h"

#include <fmt/ranges.h>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/base/GameReset.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/RemoteConfig.h"
#include "game/data/TitleDataCache.h"
#include "game/records/player/Serializers.h"

namespace {
Owned<GameDataManager>& TheManager() {
  static Owned<GameDataManager> manager;
  return manager;
}

constexpr const char* manifestKey = "Manifest";

std::vector<ManifestEntry> ManifestIn(const TitleData& data) {
  std::vector<ManifestEntry> manifest;
  auto text = data.find(manifestKey);
  if (text == data.end()) return manifest;
  Findings wrong = ReadJson(text->second, manifest);
  if (!wrong.Empty()) LogError("The manifest of the title data: {}", wrong.Text());
  return manifest;
}

/// Every table has at least one row. So an empty value is an error, and the stored table stays.
bool SaysNothing(const std::string& value) {
  std::string_view text = Trim(value);
  return text.empty() || text == "[]" || text == "{}" || text == "null";
}

/// Finds a part that is missing, although the rest of the answer shows that it exists. Empty if there is none. Without this check
/// the menu would show that the player has nothing.
std::string_view HiddenPart(const GetPlayerCombinedInfoResultData& data) {
  if (!data.UserData && data.UserDataVersion > 0) return "UserData";
  if (!data.UserReadOnlyData && data.UserReadOnlyDataVersion > 0) return "UserReadOnlyData";
  if (!data.UserInventory && data.UserData && data.UserData->contains(PlayfabKeys::TEAMS)) return "UserInventory";
  return {};
}

std::shared_ptr<const DefinitionTables> ReadTables(const TitleData& data) {
  Findings report;
  auto tables = ReadDefinitionTables(data, report);
  if (tables && !report.Empty()) LogWarning("The tables have doubtful places: {}", report.Text());
  return tables;
}
}  // namespace

GameDataManager::GameDataManager() : m_tables(std::make_shared<DefinitionTables>()) {}

GameDataManager& GameDataManager::Instance() {
  if (!TheManager()) TheManager() = Make<GameDataManager>();
  return *TheManager();
}
void GameDataManager::Destroy() { TheManager().Reset(); }
static const ForgetOnReset forgetGameData(&GameDataManager::Destroy);

Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> GameDataManager::ClientStartRequestingData() {
  std::string title = GameConfig::TITLE_ID;
  GetPlayerCombinedInfoRequestParams parameters;
  parameters.GetTitleData = true;
  parameters.TitleDataKeys = {manifestKey, PlayfabKeys::REMOTE_CONFIG};
  WillRequestDataEvent(parameters);
  Ref<IOnlineService> online = OnlineServiceHelper::Instance();
  OnlineAnswer<GetPlayerCombinedInfoResultData> answer =
      co_await online->GetPlayerCombinedInfo(online->PlayerInfo().PlayerId, std::move(parameters));
  if (!answer) {
    LogError("[GameDataManager] OnDataRetrieved Error");
    co_return answer;
  }
  if (std::string_view hidden = HiddenPart(answer.result); !hidden.empty()) {
    LogError("[GameDataManager] The answer lacks {}", hidden);
    answer.error = OnlineServiceErrorCode::Unknown;
    co_return answer;
  }
  ReadRemoteConfig(answer.result.TitleData);
  if (GameConfig::TITLE_ID != title) co_return answer;  // the title has changed, so the game starts again

  if (answer.result.TitleData.contains(manifestKey))
    m_remoteManifest = ManifestIn(answer.result.TitleData);
  else
    LogError("Remote manifest not found!");
  bool ready = co_await BringTablesUpToDate(std::move(title), true);
  if (!ready) {
    answer.error = OnlineServiceErrorCode::Unknown;
    answer.message = "the title's tables can't be used";
  }
  co_return answer;
}

/// If the configuration is missing, the last one is applied again.
void GameDataManager::ReadRemoteConfig(const TitleData& titleData) {
  auto text = titleData.find(PlayfabKeys::REMOTE_CONFIG);
  std::optional<Json> config;
  if (text != titleData.end()) config = RemoteConfigJSONSerializer::Deserialize(text->second);
  if (config)
    m_remoteConfig = std::move(*config);
  else
    LogError("Remote config file not found!");
  ApplyRemoteConfig(m_remoteConfig);
}

/// Gives the stored title data, updated with what has changed at the backend.
Task<TitleData> GameDataManager::FetchNewer(TitleData data) {
  std::vector<ManifestEntry> held = ManifestIn(data);
  std::vector<std::string> changed = DiffManifests(held, m_remoteManifest);
  if (changed.empty()) co_return data;
  LogInfo("[GameDataManager] Found new title data versions. Retrieving: {}", fmt::join(changed, ", "));
  OnlineAnswer<TitleData> answer = co_await OnlineServiceHelper::Instance()->GetTitleData(changed);
  std::erase_if(answer.result, [](auto& entry) { return SaysNothing(entry.second); });
  for (auto& [key, value] : answer.result) data[key] = value;
  data[manifestKey] = WriteJson(ManifestOfHeld(held, m_remoteManifest, answer.result)).Text();
  co_return data;
}

Task<bool> GameDataManager::BringTablesUpToDate(std::string title, bool useCache) {
  Latest::Ticket newest = m_starts.Begin();
  if (m_hasAllData && DiffManifests(m_manifest, m_remoteManifest).empty()) co_return true;
  TitleData held = useCache ? TitleDataCache::Read(title) : TitleData();
  TitleData data = co_await FetchNewer(held);
  Task<std::shared_ptr<const DefinitionTables>> reading = OnWorker([data] { return ReadTables(data); });
  std::shared_ptr<const DefinitionTables> tables = co_await reading;
  if (!tables && !held.empty() && data != held) {
    reading = OnWorker([held] { return ReadTables(held); });
    tables = co_await reading;
    if (tables) LogWarning("[GameDataManager] The new title data can't be used. The old ones do until the next start.");
    data = held;
  }
  // A later start brings the tables, and may already use them.
  if (!newest) co_return m_hasAllData;
  if (!tables && !held.empty()) {  // an older version of the client may have stored this
    LogError("[GameDataManager] Error parsing title data from cache. It is asked for again.");
    TitleDataCache::Delete();
    bool ready = co_await BringTablesUpToDate(std::move(title), false);
    co_return ready;
  }
  if (!tables) co_return m_hasAllData;  // those of an earlier start still do
  m_hasAllData = true;
  m_tables = std::move(tables);
  m_manifest = ManifestIn(data);
  if (data == held)
    LogInfo("[GameDataManager] All title data is up to date");
  else
    TitleDataCache::Write(title, data);
  co_return true;
}
