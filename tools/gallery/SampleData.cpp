#include "tools/gallery/SampleData.h"

#include "game/data/GameDataManager.h"
#include "game/records/tables/TableFiles.h"

Task<> LoadSampleData() {
  GameDataManager& data = GameDataManager::Instance();
  data.Initialize();
  Findings report;
  data.SetTables(ReadDefinitionTables(GetTitleDataDictionaryFromFiles("content", true), report));
  co_await data.LoadGameAssets();
}
