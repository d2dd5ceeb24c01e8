#pragma once
#include "engine/base/Turns.h"
#include "engine/render/Sprite.h"
#include "game/base/ObservableList.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/ItemDatabase.h"
#include "game/records/skins/SkinDefs.h"
#include "game/records/tables/DefinitionTables.h"

class TemplateData;

/// The game's definitions: the title's tables and catalog, and what the content contains. There is one for the whole process. The
/// start-up's states and the menu fill it. GameDataLookups.h searches in it, and GameIcons.h has its pictures.
class GameDataManager : public Owner {
 public:
  GameDataManager();
  static GameDataManager& Instance();
  /// Destroys the instance, for tests. Instance() then makes a new one.
  static void Destroy();

  // --- Title data: tables, remote configuration ---

  /// Is sent before the start-up's request, so that listeners can add what they need to it.
  Signal<GetPlayerCombinedInfoRequestParams&> WillRequestDataEvent;
  /// Fetches the player's data and the title's configuration, and applies that to GameConfig. Also updates the tables, of which
  /// only those are fetched that have changed since the last start. Fails if there are no valid tables.
  Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> ClientStartRequestingData();
  /// Lets the next request fetch all tables again, because the title has changed. Until then the old tables stay.
  void Reset() { m_hasAllData = false; }
  /// The player's data from the last start-up request. The state that has sent it stores it here for the menu.
  GetPlayerCombinedInfoResultData userDataResult;

  /// Tables() gives these.
  const std::shared_ptr<const DefinitionTables>& tables() const { return m_tables; }
  /// Only tests and tools call this.
  void SetTables(std::shared_ptr<const DefinitionTables> tables) { m_tables = std::move(tables); }

  // --- The backend's catalog of items ---

  /// Loads the catalog from the preferences, or from the backend if there is a newer version.
  Task<bool> RetrieveCatalog();
  /// Begins to fetch the catalog early. The next RetrieveCatalog() uses this.
  void PrepareCatalog() { m_preparedCatalog = AskForCatalog(); }
  /// Fills `Catalog` from `LegacyCatalog`, and connects the trainer's items with their definitions.
  void LoadCatalog();
  std::vector<ItemDefinition> LegacyCatalog;  // contains all items
  ::Catalog Catalog;                          // contains what trainers can wear

  ObservableList<TitleNewsItem> News;  // NewsService fills this

  // --- Content ---

  /// Loads what is needed first: the objects for battles, and the chests' pictures.
  void Initialize();
  /// Loads all other content. False if something important is missing. Missing icons only go to the log.
  Task<bool> LoadGameAssets();
  /// Loads only the monsters' skins, as a game server needs nothing else.
  Task<bool> LoadSkins();
  /// Loads only the trainer's items and looks, for scenes that need nothing else.
  Task<bool> AsyncLoadItemDefs();

  Asset<TemplateData> BattlePrefab, PlayerPrefab, MonsterPrefab;
  std::vector<std::shared_ptr<TrainerItem>> ItemDefs;
  std::vector<std::shared_ptr<const CharacterVisualDef>> TrainerVisualDefs;  // without those whose id isn't unique
  std::vector<Asset<FamilySkinDef>> MonsterSkinDefs;
  Asset<BattleStageDefs> StageDefs;
  Asset<::Defaults> Defaults;
  Asset<::CharacterVisualsUIOrder> CharacterVisualsUIOrder;
  Asset<ColorOptions> TrainerColorOptions;
  Asset<CategoryDefs> TrainerCategoryDefs;
  std::vector<Asset<Sprite>> AttributeIcons, EggSprites, ShopBundleSprites, ChestSprites;

 private:
  void ReadRemoteConfig(const TitleData& titleData);
  Task<TitleData> FetchNewer(TitleData data);
  Task<bool> BringTablesUpToDate(std::string title, bool useCache);
  Task<bool> AskForCatalog();

  std::shared_ptr<const DefinitionTables> m_tables;  // is never null
  std::vector<ManifestEntry> m_manifest;             // the versions of the tables
  std::vector<ManifestEntry> m_remoteManifest;
  Json m_remoteConfig = Json::Object();
  bool m_hasAllData = false;
  Latest m_starts;
  std::optional<Task<bool>> m_preparedCatalog;
  Asset<ItemDatabase> m_itemDatabase;
};

/// The tables of the present title. They are empty until they have been loaded. If new tables replace them, pointers into the old
/// ones become invalid. So don't keep a pointer while you wait; DataList::Share() keeps a single definition.
inline const DefinitionTables& Tables() { return *GameDataManager::Instance().tables(); }
