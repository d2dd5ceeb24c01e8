// The part of GameDataManager that loads definitions and pictures from the game's content.
#include "engine/base/Log.h"
#include "engine/objects/TemplateData.h"
#include "game/data/GameDataManager.h"

namespace {
template <class T> Task<bool> LoadDefinitions(Owner&, std::string address, Asset<T>* into) {
  Asset<T> asset = Assets().Load<T>(address);
  co_await asset.Loaded();
  if (asset)
    *into = asset;
  else
    LogError("{} failed to load: {}", address, asset.failure());
  co_return bool(asset);
}

template <class T> Task<bool> LoadAllDefinitions(Owner&, std::string label, std::vector<Asset<T>>* into) {
  std::vector<Asset<T>> all = co_await Assets().LoadAll<T>(label);
  bool found = !all.empty();
  if (found)
    *into = std::move(all);
  else
    LogError("There are no {}", label);
  co_return found;
}
}  // namespace

void GameDataManager::Initialize() {
  BattlePrefab = Assets().Now<TemplateData>("Prefabs/Battle");
  PlayerPrefab = Assets().Now<TemplateData>("Prefabs/Player");
  MonsterPrefab = Assets().Now<TemplateData>("Prefabs/Monster");
  LoadAllDefinitions(*this, "ChestSprites", &ChestSprites).Forget();
}

Task<bool> GameDataManager::LoadGameAssets() {
  std::vector<Task<bool>> definitions;
  definitions.push_back(AsyncLoadItemDefs());
  definitions.push_back(LoadSkins());
  definitions.push_back(LoadDefinitions(*this, "BattleStageDefs", &StageDefs));
  definitions.push_back(LoadDefinitions(*this, "TrainerDefaults", &Defaults));
  definitions.push_back(LoadDefinitions(*this, "CharacterVisualsUIOrder", &CharacterVisualsUIOrder));
  std::vector<Task<bool>> icons;  // the game also works if some are missing
  icons.push_back(LoadAllDefinitions(*this, "GameplayIcons/attributeIcons.png", &AttributeIcons));
  icons.push_back(LoadAllDefinitions(*this, "Eggs", &EggSprites));
  icons.push_back(LoadAllDefinitions(*this, "ShopBundles", &ShopBundleSprites));
  Task<> allIcons = All(icons), allDefinitions = All(definitions);
  co_await allIcons;
  co_await allDefinitions;
  co_return std::ranges::all_of(definitions, &Task<bool>::Get);
}

Task<bool> GameDataManager::LoadSkins() { return LoadAllDefinitions(*this, "FamilySkinDefs", &MonsterSkinDefs); }

Task<bool> GameDataManager::AsyncLoadItemDefs() {
  std::vector<Task<bool>> definitions;
  definitions.push_back(LoadDefinitions(*this, "ItemDatabase", &m_itemDatabase));
  definitions.push_back(LoadDefinitions(*this, "TrainerColorOptions", &TrainerColorOptions));
  definitions.push_back(LoadDefinitions(*this, "TrainerCategoryDefs", &TrainerCategoryDefs));
  co_await All(definitions);
  if (!std::ranges::all_of(definitions, &Task<bool>::Get)) co_return false;
  ItemDefs = m_itemDatabase->GetItemDefs();
  TrainerVisualDefs = m_itemDatabase->CharacterVisualDefs;
  std::erase_if(TrainerVisualDefs, [&](const std::shared_ptr<const CharacterVisualDef>& def) {
    return std::ranges::count_if(m_itemDatabase->CharacterVisualDefs, [&](auto& other) { return other->Id == def->Id; }) > 1;
  });
  co_return true;
}
