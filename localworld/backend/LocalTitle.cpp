#include "localworld/backend/LocalTitle.h"

#include "game/base/DataKeys.h"
#include "game/records/tables/TableFiles.h"
#include "localworld/backend/LocalPlayers.h"

namespace {
/// Knows when each value last changed, in seconds since 1970. So a version also rises if this memory is lost.
class Versions {
 public:
  explicit Versions(const Folder& memory) : m_memory(memory) {
    if (memory.Has(file)) ReadJson(memory.Read(file), m_known).ThrowIfAny();
  }
  int64_t Of(const std::string& key, const std::string& value) {
    Known& known = m_known[key];
    if (std::string hash = HashOf(value); hash != known.hash)
      known = {hash, std::max(known.version + 1, (Clock().Now() - DateTime::FromUnixSeconds(0)).ticks / TimeSpan::perSecond)};
    return known.version;
  }
  void Save() const { m_memory.Write(file, WriteJson(m_known).Text(1)); }

 private:
  static constexpr const char* file = "versions.json";
  struct Known {
    std::string hash;
    int64_t version = 0;
    DESCRIBE(Known, Nothing, FIELDS(hash, version))
  };
  const Folder& m_memory;
  std::map<std::string, Known> m_known;
};

template <class T> void ReadTitleFile(const char* name, T& out) {
  ReadJson(ReadFile(std::string("localworld/title/") + name), out).ThrowIfAny();
}

ItemDefinition ItemOf(std::string itemClass, const std::string& number, std::string name) {
  ItemDefinition item;
  item.ItemId = itemClass + "_" + number;
  item.ItemClass = std::move(itemClass);
  item.DisplayName = std::move(name);
  return item;
}

template <class Def> ItemDefinition Priced(ItemDefinition item, const Def& def) {
  item.VirtualCurrencyPrices = {{PlayfabKeys::CURRENCY_NAME_GOLD, def.goldPrice},
                                {PlayfabKeys::CURRENCY_NAME_GEMS, def.gemsPrice},
                                {PlayfabKeys::CURRENCY_NAME_REAL_MONEY, def.realMoneyPrice}};
  return item;
}
}  // namespace

LocalTitle::LocalTitle(const std::string& content, const Folder& memory) : data(GetTitleDataDictionaryFromFiles(content, true)) {
  Findings report;
  tables = ReadDefinitionTables(data, report);
  if (!tables) throw std::runtime_error("the tables can't be used: " + report.Text());

  Versions versions(memory);
  Json manifest = Json::List();
  for (auto& [key, value] : data) manifest.Add(Json::Object({{"DataName", key}, {"Version", versions.Of(key, value)}}));
  std::map<std::string, Json> values;
  ReadTitleFile("Values.json", values);
  for (auto& [key, value] : values) data[key] = value.AsText();
  ReadTitleFile("News.json", news);
  ReadTitleFile("Bots.json", bots);
  CatalogExported exported;
  ReadTitleFile("Catalog.json", exported);
  catalog = std::move(exported.Catalog);
  trainers = LocalTrainers(content, catalog);
  for (auto [shop, key] : {std::pair("FashionShop", SHOP_FASHIONSHOP_VERSION), {"HairSalon", SHOP_HAIRSALON_VERSION}})
    data[key] = std::to_string(versions.Of(key, WriteJson(trainers.shops[shop], ShopContentsSerializerSettings()).Text()));
  ReadTitleFile("NewPlayer.json", newPlayer);
  AddDefinedItems();
  for (ItemDefinition& item : catalog) item.CatalogVersion = exported.CatalogVersion;
  data["Manifest"] = manifest.Text();
  data["CatalogManifest"] = std::to_string(versions.Of("Catalog", WriteJson(catalog).Text()));
  versions.Save();
}

void LocalTitle::AddDefinedItems() {
  for (const MonsterDef& monster : tables->MonsterDefs) catalog.push_back(ItemOf("Monster", monster.monsterRaceID, monster.name));
  for (const EggDef& egg : tables->EggDefs) catalog.push_back(ItemOf("Egg", std::to_string(egg.id), egg.Name));
  for (const ChestDef& chest : tables->ChestDefs)
    catalog.push_back(Priced(ItemOf("Chest", std::to_string(chest.id), chest.chestName), chest));
  for (const BundleDef& bundle : tables->BundleDefs) {
    ItemDefinition item = Priced(ItemOf("Bundle", std::to_string(bundle.id), bundle.bundleName), bundle);
    item.Bundle.emplace().BundledVirtualCurrencies = {{PlayfabKeys::CURRENCY_NAME_GOLD, bundle.goldReward},
                                                      {PlayfabKeys::CURRENCY_NAME_GEMS, bundle.gemsReward},
                                                      {PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, bundle.stonesReward}};
    catalog.push_back(std::move(item));
  }
}
