#pragma once
#include "engine/render/Sprite.h"
#include "game/base/ObservableList.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/ItemDatabase.h"
#include "game/records/skins/SkinDefs.h"
#include "game/records/tables/DefinitionTables.h"

class TemplateData;

/// The game's definitions: the title's tables and catalog, and what content adds. One for the process, read by everyone;
/// the start-up states and the menu's start fill it. Look-ups over it: GameDataLookups.h, pictures: GameIcons.h.
class GameDataManager : public Owner {
 public:
  GameDataManager();
  static GameDataManager& Instance();
  /// For tests: the next question makes a new one.
  static void Destroy();

  // --- Title data: tables, remote configuration ---

  /// Raised before the start-up request: listeners may ask for more data in it.
  Signal<GetPlayerCombinedInfoRequestParams&> WillRequestDataEvent;
  /// Asks for the player's data and the title's configuration, applies that to GameConfig, and brings the tables up to date:
  /// only what changed since the last start travels. Fails also when no usable tables can be had.
  Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> ClientStartRequestingData();
  /// Makes the next request fetch all tables again, for another title. Until then the old ones stay.
  void Reset() { m_hasAllData = false; }
  /// What the last start-up request said about the player: the state that asked keeps it here for the menu's start.
  GetPlayerCombinedInfoResultData userDataResult;

  /// See Tables().
  const std::shared_ptr<const DefinitionTables>& tables() const { return m_tables; }
  /// For tests and tools.
  void SetTables(std::shared_ptr<const DefinitionTables> tables) { m_tables = std::move(tables); }

  // --- The backend's catalog of items ---

  /// From the preferences, or from the backend when its version changed.
  Task<bool> RetrieveCatalog();
  /// Asks for the catalog ahead, while there is other work to do. The next RetrieveCatalog() uses the answer.
  void PrepareCatalog() { m_preparedCatalog = AskForCatalog(); }
  /// Fills `Catalog` from `LegacyCatalog`, and gives the trainer's items their definitions.
  void LoadCatalog();
  std::vector<ItemDefinition> LegacyCatalog;  // all items
  ::Catalog Catalog;                          // the trainer's

  ObservableList<TitleNewsItem> News;  // see NewsService

  // --- Content ---

  /// Loads what the start needs first: battle objects and the chests' pictures.
  void Initialize();
  /// Loads all other content. False when data is missing; missing icons are only logged.
  Task<bool> LoadGameAssets();
  /// Loads only the monsters' skins, which is all that a game server needs.
  Task<bool> LoadSkins();
  /// Loads only the trainer's items and looks, for scenes that need no more.
  Task<bool> AsyncLoadItemDefs();

  Asset<TemplateData> BattlePrefab, PlayerPrefab, MonsterPrefab;
  std::vector<std::shared_ptr<TrainerItem>> ItemDefs;
  std::vector<std::shared_ptr<const CharacterVisualDef>> TrainerVisualDefs;  // those whose id is unique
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

  std::shared_ptr<const DefinitionTables> m_tables;  // never null
  std::vector<ManifestEntry> m_remoteManifest;
  Json m_remoteConfig = Json::Object();
  bool m_hasAllData = false;
  std::optional<Task<bool>> m_preparedCatalog;
  Asset<ItemDatabase> m_itemDatabase;
};

/// The tables of the running title; empty ones until they have come. They never change: when new ones take their place,
/// pointers into the old ones end, so keep none over a wait (DataList::Share keeps one definition).
inline const DefinitionTables& Tables() { return *GameDataManager::Instance().tables(); }
