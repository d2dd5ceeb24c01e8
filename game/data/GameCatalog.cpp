// The part of GameDataManager that keeps the backend's catalog of items.
#include "engine/device/Prefs.h"
#include "game/base/GameConfig.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/GameDataManager.h"
#include "game/data/TrainerItems.h"

namespace {
constexpr const char* cacheKey = "CachedCatalog";
constexpr const char* cacheTitleKey = "CachedCatalogTitle";
constexpr const char* versionKey = "CatalogManifest";

struct CachedCatalog {
  int Version = 0;
  std::vector<ItemDefinition> Catalog;
  DESCRIBE(CachedCatalog, Nothing, FIELDS(Version, Catalog))
};

/// None when there is none, or it is another title's.
std::optional<CachedCatalog> ReadCachedCatalog() {
  if (!Prefs().Has(cacheKey) || Prefs().GetText(cacheTitleKey) != GameConfig::TITLE_ID) return {};
  CachedCatalog cached;
  Findings wrong = ReadJson(Prefs().GetText(cacheKey), cached);
  if (wrong.Empty()) return cached;
  LogWarning("The kept catalog can't be read: {}", wrong.Text());
  return {};
}
}  // namespace

Task<bool> GameDataManager::RetrieveCatalog() {
  Task<OnlineAnswer<TitleData>> askedVersion = OnlineServiceHelper::Instance()->GetTitleData({versionKey});
  OnlineAnswer<TitleData> answer = co_await askedVersion;
  if (!answer) {
    LogError("[GameDataManager - RetrieveCatalog] - Failed to retrieve catalog manifest");
    co_return false;
  }
  auto text = answer.result.find(versionKey);
  int version = text == answer.result.end() ? -1 : ParseNumber<int>(text->second).value_or(0);
  if (std::optional<CachedCatalog> cached = ReadCachedCatalog(); cached && cached->Version == version) {
    LegacyCatalog = std::move(cached->Catalog);
    co_return true;
  }
  Task<OnlineAnswer<GetItemDefinitionsResponse>> askedItems =
      OnlineServiceHelper::Instance()->GetItemCatalog(GameConfig::CATALOG_VERSION);
  OnlineAnswer<GetItemDefinitionsResponse> catalog = co_await askedItems;
  if (!catalog) {
    LogError("[GameDataManager - RetrieveCatalog] - Error retrieving title catalog");
    co_return false;
  }
  LegacyCatalog = std::move(catalog.result.Items);
  Prefs().Set(cacheKey, WriteJson(CachedCatalog{version, LegacyCatalog}).Text());
  Prefs().Set(cacheTitleKey, GameConfig::TITLE_ID);
  co_return true;
}

void GameDataManager::LoadCatalog() {
  Catalog = CreateCatalog(LegacyCatalog);
  for (const std::shared_ptr<const ItemDef>& def : Catalog.Items) {
    auto item = std::ranges::find_if(ItemDefs, [&](auto& candidate) { return candidate->GetId() == def->Id; });
    if (item != ItemDefs.end()) (*item)->SetDefinition(def);
  }
}
