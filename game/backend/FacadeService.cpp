#include "game/backend/FacadeService.h"

#include <set>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Prefs.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"
#include "game/records/tables/TableFiles.h"

namespace {
constexpr const char* catalogFile = "BackendData/SyncedData/catalog.json";
constexpr const char* titleDataFile = "BackendData/SyncedData/titleData.json";
constexpr const char* fakeCatalog = "FAKE_CATALOG";

/// Finds the program's content: the folder in which the tables are.
std::filesystem::path ContentFolder() {
  const CatalogueEntry* table = Assets().catalogue.Find("tables/monstersDefs", {"csv"});
  return table ? std::filesystem::path(table->file).parent_path().parent_path() : "content";
}

ItemInstanceData NewItem(std::string itemClass, std::string itemId, std::string instanceId, std::string name, int daysOld = 0) {
  ItemInstanceData item;
  item.CatalogVersion = fakeCatalog;
  item.DisplayName = std::move(name);
  item.ItemClass = std::move(itemClass);
  item.ItemId = std::move(itemId);
  item.ItemInstanceId = std::move(instanceId);
  item.PurchaseDate = Clock().Now() - TimeSpan::Days(daysOld);
  return item;
}
}  // namespace

FacadeService::FacadeService(std::filesystem::path content) : m_content(content.empty() ? ContentFolder() : std::move(content)) {}

void FacadeService::Initialize() {
  CatalogExported exported;
  ReadJson(ReadFile(m_content / catalogFile), exported).ThrowIfAny();
  m_catalog = std::move(exported.Catalog);
  // If there is no copy of the backend's title data, the files of the tables are used.
  m_titleData = GetTitleDataDictionaryFromFiles(m_content, !std::filesystem::exists(m_content / titleDataFile));

  Findings report;
  m_monsterDefs.clear();
  if (!DeserializeFromTitleDataCSV(MONSTER_DEFS_TABLE, m_titleData, m_monsterDefs, report)) report.ThrowIfAny();
  std::set<std::string> races;
  for (const MonsterDef& monster : m_monsterDefs)
    if (!races.insert(monster.monsterRaceID).second)
      throw std::runtime_error("two monsters have the race " + monster.monsterRaceID);
  m_playerInfo = {};
  m_playerInfo.DisplayName = "Player";
  m_playerInfo.PlayerId = "fake_id";
}

Task<OnlineAnswer<std::string>> FacadeService::ClientAuthenticate() { return Later(Succeeded(std::string("offline session"))); }

Task<OnlineOutcome> FacadeService::LoginWithEmail(std::string, std::string) {
  return Later(OnlineOutcome{OnlineServiceErrorCode::InvalidUsernameOrPassword});
}

Task<OnlineAnswer<OnlinePlayerInfo>> FacadeService::RegisterUser(std::string, std::string, std::string) {
  OnlinePlayerInfo player;
  player.DisplayName = "PLAYER";
  player.PlayerId = "ID:" + std::to_string(Random().Whole(0, 9999));
  return Later(Succeeded(std::move(player)));
}

const std::vector<ItemInstanceData>& FacadeService::BuildInventory() {
  m_items.clear();
  std::string allSkills =
      "[0, 1, 2, 3, 4, 5, 6, 7 ,8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29]";
  for (size_t i = 0; i < m_monsterDefs.size(); i++) {
    const MonsterDef& def = m_monsterDefs[i];
    m_items.push_back(NewItem("Monster", GameConfig::MONSTER_ID_PREFIX + def.monsterRaceID, MonsterUID(i), def.name));
    m_items.back().CustomData = {{"Level", "10"}, {"MonsterRaceID", def.monsterRaceID}, {"LearnedSkills", allSkills}};
  }
  m_items.push_back(NewItem("Egg", "Egg_1", "Egg_UID_2", "Fake Egg 2", 1));
  m_items.push_back(NewItem("Chest", "Chest_10", "Chest_UID_1", "Fake Chest 2", 1));
  m_items.push_back(NewItem("Chest", "Chest_10", "Chest_UID_2", "Fake Chest 2", 1));
  m_items.push_back(NewItem("Chest", "Chest_10", "Chest_UID_3", "Fake Chest"));
  for (const ItemDefinition& skin : m_catalog) {
    if (skin.ItemClass != "MonsterSkin") continue;
    m_items.push_back(NewItem(skin.ItemClass, skin.ItemId, std::to_string(Random().Whole(0, INT_MAX - 1)), skin.DisplayName));
    m_items.back().CatalogVersion = skin.CatalogVersion;
  }
  return m_items;
}

Task<OnlineAnswer<GetUserInventoryResponse>> FacadeService::ClientGetUserInventory(std::string playerId) {
  std::map<std::string, int> currencies = {{PlayfabKeys::CURRENCY_NAME_GOLD, Prefs().GetInt(goldKey, 1000)},
                                           {PlayfabKeys::CURRENCY_NAME_GEMS, 10000}};
  return Later(Succeeded(GetUserInventoryResponse{std::move(playerId), std::move(currencies), BuildInventory()}));
}

Task<OnlineAnswer<GetItemDefinitionsResponse>> FacadeService::GetItemCatalog(std::string) {
  return Later(Succeeded(GetItemDefinitionsResponse{m_catalog}));
}

std::filesystem::path FacadeService::TeamsFile() const {
  return m_content / "tables" / std::filesystem::path(GameConfig::TEAMS_JSON_PATH).filename();
}

Task<OnlineOutcome> FacadeService::ClientUpdateUserData(std::map<std::string, std::string> data) {
  if (auto teams = data.find(PlayfabKeys::TEAMS); teams != data.end()) WriteToFile(GameConfig::TEAMS_JSON_PATH, teams->second);
  if (auto selected = data.find(PlayfabKeys::SELECTED_TEAM); selected != data.end())
    Prefs().Set(selected->first, selected->second);
  return Done();
}

UserDataRecords FacadeService::UserData() const {
  return {{PlayfabKeys::TEAMS, {Clock().Now(), ReadFileContents(TeamsFile())}},
          {PlayfabKeys::SELECTED_TEAM, {Clock().Now(), Prefs().GetText(PlayfabKeys::SELECTED_TEAM, "0")}}};
}

UserDataRecords FacadeService::UserReadOnlyData() const {
  Json candy = Json::Object();
  for (size_t i = 0; i < m_monsterDefs.size(); i++) candy.Set(MonsterUID(i), Random().Whole(500, 999));
  return {{PlayfabKeys::EXP_MAP, {Clock().Now(), candy.Text()}}, {TUTORIAL_PROGRESS_KEY, {Clock().Now(), "100"}}};
}

Task<OnlineAnswer<GetUserDataResponse>> FacadeService::ClientGetUserData(std::vector<std::string>) {
  return Later(Succeeded(GetUserDataResponse{{}, 1, UserData()}));
}
Task<OnlineAnswer<GetUserDataResponse>> FacadeService::ClientGetUserReadOnlyData(std::vector<std::string>) {
  return Later(Succeeded(GetUserDataResponse{{}, 1, UserReadOnlyData()}));
}

Task<OnlineAnswer<std::vector<StatisticsData>>> FacadeService::ClientGetPlayerStatistics(std::vector<std::string> names) {
  std::vector<StatisticsData> statistics;
  for (const std::string& name : names) statistics.push_back({Prefs().GetInt("Stat_" + name), {}, name});
  statistics.push_back({1000, {}, FAME_KEY});
  return Later(Succeeded(std::move(statistics)));
}

std::string FacadeService::Manifest() const {
  std::vector<ManifestEntry> manifest;
  for (auto& [key, value] : m_titleData) manifest.push_back({key, -1});
  return WriteJson(manifest).Text();
}

Task<OnlineAnswer<std::map<std::string, std::string>>> FacadeService::GetTitleData(std::vector<std::string>) {
  m_titleData["Manifest"] = Manifest();
  return Later(Succeeded(m_titleData));
}

Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> FacadeService::GetPlayerCombinedInfo(
    std::string playerId, GetPlayerCombinedInfoRequestParams parameters) {
  GetPlayerCombinedInfoResultData info;
  if (parameters.GetUserAccountInfo) {
    info.AccountInfo.emplace().DisplayName = m_playerInfo.DisplayName;
    info.AccountInfo->PlayerId = playerId;
  }
  info.PlayerId = std::move(playerId);
  if (parameters.GetPlayerStatistics) info.PlayerStatistics = {{1000, {}, FAME_KEY}};
  if (parameters.GetTitleData) info.TitleData = {{"Manifest", Manifest()}};
  if (parameters.GetUserData) info.UserData = UserData();
  info.UserDataVersion = 1;
  if (parameters.GetUserReadOnlyData) info.UserReadOnlyData = UserReadOnlyData();
  info.UserInventory = BuildInventory();
  info.UserVirtualCurrency = {{PlayfabKeys::CURRENCY_NAME_GOLD, 99999},
                              {PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, 99999},
                              {PlayfabKeys::CURRENCY_NAME_GEMS, Prefs().GetInt(gemsKey, 99999)}};
  return Later(Succeeded(std::move(info)));
}
