#include "game/data/PlayerInventory.h"

#include <unordered_map>

#include "engine/base/Find.h"
#include "engine/base/FromText.h"
#include "game/base/DataKeys.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"
#include "game/data/TrainerItems.h"

namespace {
/// Gives the part of an item's id after the prefix. Empty if there is none.
std::string IdBehind(std::string_view prefix, const ItemInstanceData& item) {
  return item.ItemId.size() > prefix.size() ? item.ItemId.substr(prefix.size()) : std::string();
}

const std::string* Custom(const ItemInstanceData& item, const std::string& key) { return ValueIn(item.CustomData, key); }

// --- Monsters ---

int FamilyOf(std::string_view race) {
  for (const MonsterEvolutionDef& evolution : Tables().MonsterEvolutionDefs)
    if (evolution.monsterRaceID == race || evolution.evoMonsterRaceID == race) return evolution.monsterEvoFamily;
  return -1;
}

bool HasSkinForRace(std::string_view skinId, std::string_view race) {
  Asset<FamilySkinDef> skin = FindSkin(skinId);
  return skin && skin->SkinDefs.contains(race);
}

void CopyOptions(const GeneratedChromaOptions& from, GeneratedChromaOptions& to) {
  for (size_t i = 0; i < to.size(); i++)
    if (from[i]) to[i] = from[i];
}

void ParseColours(const ItemInstanceData& item, const std::vector<SkinGeneratedChromas>& generated, MonsterData& monster) {
  for (int n = 1; const std::string* text = Custom(item, "skinGenChroma" + std::to_string(n)); n++) {
    CompressedSkinGeneratedChromas chromas;
    ReadStored("Colours of " + item.ItemId, *text, chromas);
    if (!chromas.S.empty())
      monster.skinGeneratedChromas.try_emplace(chromas.S, SkinGeneratedChromas(chromas).generatedChromaOptions);
  }
  for (const SkinGeneratedChromas& chromas : generated)
    if (HasSkinForRace(chromas.skinId, monster.monsterRaceID))
      CopyOptions(chromas.generatedChromaOptions, monster.skinGeneratedChromas[chromas.skinId]);
}
}  // namespace

std::shared_ptr<MonsterData> ParseMonster(const ItemInstanceData& item, const std::vector<SkinGeneratedChromas>& generated) {
  std::string race = IdBehind(GameConfig::MONSTER_ID_PREFIX, item);
  if (race.empty()) {
    LogWarning("Inventory contains monster with invalid ID: {}", item.ItemId);
    return nullptr;
  }
  int family = FamilyOf(race);
  if (const std::string* evolved = Custom(item, "MonsterRaceID")) race = *evolved;
  const MonsterDef* def = Tables().MonsterDefs[race];
  if (!def) {
    LogWarning("Error parsing monster pool (inventory). Unknown MonsterRaceID ({})", race);
    return nullptr;
  }
  auto monster = std::make_shared<MonsterData>();
  const std::string* nickname = Custom(item, "Nickname");
  const std::string* level = Custom(item, "Level");
  const std::string* learned = Custom(item, "LearnedSkills");
  monster->nickName = nickname ? *nickname : "";
  monster->monsterRaceID = race;
  monster->monsterUID = item.ItemInstanceId;
  monster->level = level ? ParseNumber<int>(*level).value_or(0) : 1;
  if (learned) ReadStoredList("Skills of " + item.ItemId, *learned, monster->learnedSkills);
  monster->monsterEvoFamily = family;
  monster->raceOrder = def->raceOrder;
  monster->SelectedSkinData = MonsterSkinData(monster->monsterRaceID);
  ParseColours(item, generated, *monster);
  AssignBaseSkin(*monster);
  return monster;
}

namespace {
void ParseMonsters(UserData& userData, const std::vector<ItemInstanceData>& items, const PlayerRecords& readOnly) {
  std::vector<CompressedSkinGeneratedChromas> compressed;
  readOnly.ReadList(GENERATED_CHROMAS_V2_KEY, compressed);
  std::vector<SkinGeneratedChromas> generated(compressed.begin(), compressed.end());
  const UserDataRecord* candyRecord = readOnly.Find(PlayfabKeys::EXP_MAP);
  Json candyJson = candyRecord ? ReadStoredJson(PlayfabKeys::EXP_MAP, candyRecord->Value) : Json();
  std::unordered_map<std::string, int> candy;
  std::unordered_map<std::string, std::shared_ptr<MonsterData>> before;
  for (auto& monster : std::exchange(userData.MonsterPool, {})) {
    candy[monster->monsterUID] = monster->totalCandy;
    before.emplace(monster->monsterUID, monster);
  }
  for (auto& [uid, amount] : candyJson.members())
    if (std::optional<int> told = ParseNumber<int>(amount.AsText())) candy[uid] = *told;

  for (const ItemInstanceData& item : items) {
    std::shared_ptr<MonsterData> monster = item.ItemClass == "Monster" ? ParseMonster(item, generated) : nullptr;
    if (!monster) continue;
    monster->totalCandy = candy[monster->monsterUID];
    if (auto known = before.extract(monster->monsterUID)) {  // screens may show the old object, so it stays
      const std::shared_ptr<MonsterData>& old = known.mapped();
      if (compressed.empty())
        monster->skinGeneratedChromas.insert(old->skinGeneratedChromas.begin(), old->skinGeneratedChromas.end());
      *old = std::move(*monster);
      monster = old;
    }
    userData.MonsterPool.push_back(std::move(monster));
  }
}

// --- Chests and eggs ---

/// Finds the definition that an item's id names. Null if there is none; the log says so.
template <class Def>
std::shared_ptr<const Def> DefinitionOf(const ItemInstanceData& item, std::string_view prefix, const DataList<Def>& defs) {
  std::optional<int> id = ParseNumber<int>(IdBehind(prefix, item));
  if (id && defs[*id]) return defs.Share(*id);
  LogWarning("The inventory's item {} is unknown", item.ItemId);
  return nullptr;
}

void FillContainer(ContainerData& container, const ItemInstanceData& item, std::string_view prefix) {
  container.Id = IdBehind(prefix, item);
  container.ItemInstanceId = item.ItemInstanceId;
  container.ObtainedTimestamp = item.PurchaseDate.value_or(DateTime::min);
}

using UnlockingList = std::vector<UnlockingContainerData>;
template <class C> UnlockingList TimersOf(const std::vector<std::shared_ptr<C>>& containers) {
  UnlockingList timers;
  for (auto& container : containers) timers.push_back({container->ItemInstanceId, container->StartUnlockingTimestamp});
  return timers;
}
DateTime StartOf(const ItemInstanceData& item, const UnlockingList& unlocking) {
  auto found = std::ranges::find(unlocking, item.ItemInstanceId, &UnlockingContainerData::containerItemInstanceId);
  return found == unlocking.end() ? DateTime::max : found->startUnlockingTime;
}

std::shared_ptr<ChestData> ParseChest(const ItemInstanceData& item) {
  std::shared_ptr<const ChestDef> def = DefinitionOf(item, "Chest_", Tables().ChestDefs);
  if (!def) return nullptr;
  auto chest = std::make_shared<ChestData>();
  FillContainer(*chest, item, "Chest_");
  chest->Name = def->chestName;
  chest->monstersToDefeat = def->monstersToDefeat;
  chest->Type = ChestType::Battle;
  if (std::string wrong = FromText(def->chestType, chest->Type); !wrong.empty()) LogWarning("Chest {}: {}", chest->Id, wrong);
  chest->ChestDef = std::move(def);
  return chest;
}

void AddChestWithTimer(UserData& userData, const ItemInstanceData& item, const UnlockingList& unlocking) {
  std::shared_ptr<ChestData> chest = ParseChest(item);
  if (!chest) return;
  chest->StartUnlockingTimestamp = StartOf(item, unlocking);
  if (chest->GetCurrentState() == ContainerState::Unlocking) {
    if (!userData.ChestUnlocking.empty())
      LogError("[UserData] - Detected multiple userData.Chests being unlocked simultaneously. unlocking: {}",
               WriteJson(unlocking).Text());
    userData.ChestUnlocking = chest->ItemInstanceId;
  }
  userData.Chests.push_back(std::move(chest));
}

std::shared_ptr<EggData> ParseEgg(const ItemInstanceData& item) {
  std::shared_ptr<const EggDef> def = DefinitionOf(item, "Egg_", Tables().EggDefs);
  if (!def) return nullptr;
  auto egg = std::make_shared<EggData>();
  FillContainer(*egg, item, "Egg_");
  egg->Name = def->Name;
  egg->EggDef = std::move(def);
  return egg;
}

void ParseContainers(UserData& userData, const std::vector<ItemInstanceData>& items, const PlayerRecords& readOnly) {
  UnlockingList chests = TimersOf(std::exchange(userData.Chests, {}));
  UnlockingList eggs = TimersOf(std::exchange(userData.Eggs, {}));
  readOnly.ReadList(UNLOCKING_CHESTS_KEY, chests);
  readOnly.ReadList(UNLOCKING_EGGS_KEY, eggs);
  for (const ItemInstanceData& item : items) {
    if (item.ItemClass == "Chest") AddChestWithTimer(userData, item, chests);
    std::shared_ptr<EggData> egg = item.ItemClass == "Egg" ? ParseEgg(item) : nullptr;
    if (!egg) continue;
    egg->StartUnlockingTimestamp = StartOf(item, eggs);
    userData.Eggs.push_back(std::move(egg));
  }
  std::ranges::stable_sort(userData.Eggs, {}, [](auto& egg) { return egg->ObtainedTimestamp; });
  userData.SetEggUnlocking();
}

void ParseSkinsAndTickets(UserData& userData, const std::vector<ItemInstanceData>& items) {
  for (const ItemInstanceData& item : items) {
    if (item.ItemClass == "Ticket") userData.Tickets.push_back(item);
    if (item.ItemClass == "Ticket" || item.ItemClass == "Bundle") userData.CountedGoods.insert(item.ItemInstanceId);
    if (item.ItemClass == "MonsterSkin") AddSkin(userData, item);
  }
}
}  // namespace

void AddSkin(UserData& userData, const ItemInstanceData& item) {
  if (std::string id = IdBehind("MonsterSkin_", item); !id.empty())
    userData.MonsterSkins.push_back({std::move(id), item.ItemInstanceId});
  else
    LogWarning("The inventory's item {} is unknown", item.ItemId);
}

void ParseInventory(UserData& userData, const std::vector<ItemInstanceData>& items, const PlayerRecords& readOnly) {
  userData.ChestUnlocking.clear();
  userData.MonsterSkins.clear();
  userData.Tickets.clear();
  userData.CountedGoods.clear();
  userData.Inventory = CreateItems(items);
  ParseMonsters(userData, items, readOnly);
  ParseContainers(userData, items, readOnly);
  ParseSkinsAndTickets(userData, items);
}

std::shared_ptr<ChestData> AddChest(UserData& userData, const ItemInstanceData& item) {
  std::shared_ptr<ChestData> chest = ParseChest(item);
  if (chest) userData.Chests.push_back(chest);
  return chest;
}

std::shared_ptr<EggData> AddEgg(UserData& userData, const ItemInstanceData& item) {
  std::shared_ptr<EggData> egg = ParseEgg(item);
  if (!egg) {
    LogError("Error parsing egg data from chest reward");
    return nullptr;
  }
  userData.SetEggUnlocking();
  if (!userData.EggUnlocking) egg->StartUnlockingTimestamp = DateTimeHelper::UtcNow();
  userData.Eggs.push_back(egg);
  userData.SetEggUnlocking();
  return egg;
}

std::map<std::string, int> AddCandy(UserData& userData, const std::map<std::string, int>& candy) {
  std::map<std::string, int> added;
  for (auto& [uid, amount] : candy)
    if (std::shared_ptr<MonsterData> monster = userData.FindMonster(uid)) {
      monster->totalCandy = SaturateAdd(monster->totalCandy, amount);
      added.emplace(uid, amount);
    }
  return added;
}

std::vector<std::string> AddClothes(UserData& userData, const std::vector<ItemInstanceData>& clothes) {
  std::vector<std::string> added;
  auto known = GameDataManager::Instance().Catalog.Clothes();
  for (const ItemInstanceData& item : clothes) {
    if (std::ranges::none_of(known, [&](auto& def) { return def->Id == item.ItemId; })) {
      LogError("Garment not recognized: {}", item.ItemId);
      continue;
    }
    auto garment = std::make_shared<Garment>();
    garment->UID = item.ItemInstanceId;
    garment->ItemDefId = item.ItemId;
    userData.Inventory.push_back(std::move(garment));
    added.push_back(item.ItemId);
  }
  return added;
}
