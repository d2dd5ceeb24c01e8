// The part of GameDataManager that loads the backend's catalog of items.
#include "engine/base/Log.h"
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
  bool CameTwice = false;  // whether two answers were the same; as one may be incomplete, the next start asks again
  DESCRIBE(CachedCatalog, Nothing, FIELDS(Version, Catalog, CameTwice))

  bool IsSame(const CachedCatalog& other) const {
    return Version == other.Version && WriteJson(Catalog).Text() == WriteJson(other.Catalog).Text();
  }
};

void KeepCatalog(const CachedCatalog& catalog) {
  Prefs().Set(cacheKey, WriteJson(catalog).Text());
  Prefs().Set(cacheTitleKey, GameConfig::TITLE_ID);
}

/// Empty if there is no stored catalog, or only that of another title.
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
  std::optional<Task<bool>> prepared = std::exchange(m_preparedCatalog, std::nullopt);
  return prepared ? *prepared : AskForCatalog();
}

Task<bool> GameDataManager::AskForCatalog() {
  OnlineAnswer<TitleData> answer = co_await OnlineServiceHelper::Instance()->GetTitleData({versionKey});
  if (!answer) {
    LogError("[GameDataManager - RetrieveCatalog] - Failed to retrieve catalog manifest");
    co_return false;
  }
  auto text = answer.result.find(versionKey);
  int version = text == answer.result.end() ? -1 : ParseNumber<int>(text->second).value_or(0);
  std::optional<CachedCatalog> cached = ReadCachedCatalog();
  if (cached && (text == answer.result.end() || (cached->Version == version && cached->CameTwice))) {
    LegacyCatalog = std::move(cached->Catalog);
    co_return true;
  }
  OnlineAnswer<GetItemDefinitionsResponse> catalog =
      co_await OnlineServiceHelper::Instance()->GetItemCatalog(GameConfig::CATALOG_VERSION);
  if (!catalog && !(cached && cached->Version == version)) {
    LogError("[GameDataManager - RetrieveCatalog] - Error retrieving title catalog");
    co_return false;
  }
  CachedCatalog newest{version, std::move(catalog.result.Items)};
  newest.CameTwice = cached && cached->IsSame(newest);
  bool isUsable = catalog && catalog.isWhole && !newest.Catalog.empty();
  if (isUsable) KeepCatalog(newest);
  LegacyCatalog = !isUsable && cached ? std::move(cached->Catalog) : std::move(newest.Catalog);
  if (LegacyCatalog.empty()) LogError("[GameDataManager - RetrieveCatalog] - The title catalog is empty");
  co_return !LegacyCatalog.empty();
}

void GameDataManager::LoadCatalog() {
  Catalog = CreateCatalog(LegacyCatalog);
  for (const std::shared_ptr<const ItemDef>& def : Catalog.Items) {
    auto item = std::ranges::find_if(ItemDefs, [&](auto& candidate) { return candidate->GetId() == def->Id; });
    if (item != ItemDefs.end()) (*item)->SetDefinition(def);
  }
}
