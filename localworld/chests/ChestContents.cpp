// The tables say how likely things are, and how many there are. For eggs and monsters this is decided here.
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/records/player/Serializers.h"
#include "game/records/tables/CurveData.h"
#include "localworld/chests/LocalChests.h"

namespace {
constexpr size_t mostMonstersWithCandy = 3;
constexpr size_t mostEggs = 5;

bool Happens(int percent) { return Random().Whole(1, 100) <= percent; }
int Amount(int percent, int min, int max) { return Happens(percent) ? Random().Whole(min, std::max(min, max)) : 0; }

template <class T> T TakeAny(std::vector<T>& from) {
  auto chosen = from.begin() + Random().Whole(0, int(from.size()) - 1);
  T taken = std::move(*chosen);
  from.erase(chosen);
  return taken;
}

/// Picks a place in the list at random, by its weight. 0 if all weights are 0.
size_t Roll(const std::vector<int>& weights) {
  int sum = 0;
  for (int weight : weights) sum += weight;
  int roll = Random().Whole(1, std::max(sum, 1));
  for (size_t i = 0; i < weights.size(); i++) {
    roll -= weights[i];
    if (roll <= 0) return i;
  }
  return 0;
}

// --- Candy ---

/// Whether the monster needs more candy until it reaches the last level.
bool IsHungry(const ItemInstanceData& monster, const std::map<std::string, int>& candy, const DefinitionTables& tables) {
  auto evolved = monster.CustomData.find("MonsterRaceID");
  const MonsterDef* race =
      tables.MonsterDefs[evolved == monster.CustomData.end() ? Replace(monster.ItemId, "Monster_", "") : evolved->second];
  auto got = candy.find(monster.ItemInstanceId);
  if (!race || got == candy.end()) return true;
  float needed = 0;
  for (auto& [level, amount] : CurveAt(tables.MonsterLevelUpCurves, race->levelUpCurve).values) needed += amount;
  return float(got->second) < needed;
}

/// The monsters that can get candy: first those of the team, in their order. Others take the places of those that have enough.
std::vector<std::string> Eaters(const LocalPlayer& player, const std::map<std::string, int>& candy,
                                const DefinitionTables& tables) {
  std::vector<std::string> team, owned;
  for (const ItemInstanceData& item : player.inventory)
    if (item.ItemClass == "Monster" && IsHungry(item, candy, tables)) owned.push_back(item.ItemInstanceId);
  auto add = [&](const std::string& monster) {
    bool fits = team.size() < MonsterTeamData::MAX_MONSTERS_PER_TEAM && std::ranges::count(team, monster) == 0;
    if (fits && std::ranges::count(owned, monster) > 0) team.push_back(monster);
  };
  for (const MonsterTeamEntry& entry : player.SelectedTeam().monsterEntries) add(entry.MonsterUID.text());
  for (const std::string& monster : owned) add(monster);
  return team;
}

/// The first monster of the team gets half of it, and two others share the rest. So players decide which monster grows.
std::map<std::string, int> GiveCandy(LocalPlayer& player, const DefinitionTables& tables, int amount) {
  std::map<std::string, int> owned, given;
  if (std::string text = player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, owned).ThrowIfAny();
  std::vector<std::string> team = Eaters(player, owned, tables);
  while (amount > 0 && !team.empty() && given.size() < mostMonstersWithCandy) {
    bool isLast = team.size() == 1 || given.size() + 1 == mostMonstersWithCandy;
    int share = isLast ? amount : (amount + 1) / 2;
    auto eater = team.begin() + (given.empty() ? 0 : Random().Whole(0, int(team.size()) - 1));
    given[*eater] = share;
    team.erase(eater);
    amount -= share;
  }
  for (auto& [monster, share] : given) owned[monster] += share;
  player.SetReadOnlyData(PlayfabKeys::EXP_MAP, WriteJson(owned).Text());
  return given;
}

// --- Clothes ---

bool Owns(const LocalPlayer& player, const std::string& itemId) {
  return std::ranges::count(player.inventory, itemId, &ItemInstanceData::ItemId) > 0;
}

struct GarmentData {
  ::Gender Gender = ::Gender::FEMALE;
  DESCRIBE(GarmentData, Nothing, FIELDS(Gender))
};

/// Expensive clothes are rare. −1 if it isn't sold.
int TierOf(const ItemDefinition& garment) {
  for (auto& [currency, price] : garment.VirtualCurrencyPrices) {
    if (price > 0 && currency == PlayfabKeys::CURRENCY_NAME_GEMS) return price < 100 ? 3 : 4;
    if (price > 0 && currency == PlayfabKeys::CURRENCY_NAME_GOLD) return price < 400 ? 0 : price < 800 ? 1 : 2;
  }
  return -1;
}

/// Clothes of this tier that fit the player and aren't owned yet. If there are none, it takes those of the next lower tier.
std::vector<std::string> NewClothes(const LocalBackend& backend, const LocalPlayer& player, int tier) {
  ::Gender gender = SkinJSONSerializer::Deserialize(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY)).gender;
  std::vector<std::string> fitting;
  for (int group = tier; group >= 0 && fitting.empty(); group--)
    for (const ItemDefinition& item : backend.title.catalog) {
      GarmentData garment;
      if (item.ItemClass != "Garment" || TierOf(item) != group || !ReadJson(item.CustomData, garment).Empty()) continue;
      if (garment.Gender == gender && !Owns(player, item.ItemId)) fitting.push_back(item.ItemId);
    }
  return fitting;
}

std::vector<ItemInstanceData> GiveClothes(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest) {
  int roll = Random().Whole(1, 100);
  int count = (roll <= chest.clothes_Prob_1) + (roll <= chest.clothes_Prob_2) + (roll <= chest.clothes_Prob_3);
  std::vector<ItemInstanceData> given;
  while (count-- > 0) {
    size_t tier = Roll({chest.clothes_Prob_Tier_0, chest.clothes_Prob_Tier_1, chest.clothes_Prob_Tier_2,
                        chest.clothes_Prob_Tier_3, chest.clothes_Prob_Tier_4});
    std::vector<std::string> clothes = NewClothes(backend, player, int(tier));
    if (!clothes.empty()) given.push_back(backend.Grant(player, TakeAny(clothes)));
  }
  return given;
}

/// The hat that the guide has promised. It suits the jacket of new players. Who has bought it already gets something else.
std::vector<ItemInstanceData> GiveLessonsHat(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest) {
  Gender gender = SkinJSONSerializer::Deserialize(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY)).gender;
  const char* hat = gender == Gender::FEMALE ? "f_cap_red" : "m_cap_red";
  return Owns(player, hat) ? GiveClothes(backend, player, chest) : std::vector{backend.Grant(player, hat)};
}

// --- Eggs and monsters ---

/// Percent, for players with few monsters.
int EggChance(ChestType kind) {
  switch (kind) {
    case ChestType::Battle: return 24;
    case ChestType::Daily: return 80;
    case ChestType::ad: return 8;
    case ChestType::Shop_Mega: return 0;  // this chest has a monster
    default: return 50;
  }
}

bool IsEvolved(const DefinitionTables& tables, const std::string& race) {
  return std::ranges::count(tables.MonsterEvolutionDefs, race, &MonsterEvolutionDef::evoMonsterRaceID) > 0;
}

/// It begins to hatch at once if no other egg does. The more monsters a player has above ten, the rarer eggs are.
std::optional<ItemInstanceData> GiveEgg(LocalBackend& backend, LocalPlayer& player) {
  static const std::vector<std::string> eggs = {"Egg_5", "Egg_6", "Egg_7", "Egg_8"};
  if (size_t(std::ranges::count(player.inventory, "Egg", &ItemInstanceData::ItemClass)) >= mostEggs) return {};
  int monsters = int(std::ranges::count(player.inventory, "Monster", &ItemInstanceData::ItemClass));
  if (!Happens(10'000 / (std::max(monsters, 10) * std::max(monsters, 10)))) return {};
  ItemInstanceData egg = backend.Grant(player, eggs[Roll(monsters < 10 ? std::vector{75, 25} : std::vector{55, 27, 13, 5})]);
  ContainerTimers timers(player, UNLOCKING_EGGS_KEY);
  if (timers.All().empty()) timers.Start(egg.ItemInstanceId);
  return egg;
}

/// All chests of the tutorial but the first have the egg for the next lesson. Another egg would take its place on the home
/// screen.
std::optional<ItemInstanceData> GiveLessonsEgg(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest) {
  constexpr int firstWithEgg = 3;
  if (chest.id < firstWithEgg) return {};
  ItemInstanceData egg = backend.Grant(player, "Egg_" + std::to_string(chest.id - firstWithEgg));
  ContainerTimers(player, UNLOCKING_EGGS_KEY).Start(egg.ItemInstanceId);
  return egg;
}
}  // namespace

ItemInstanceData Hatch(LocalBackend& backend, LocalPlayer& player, EggTag rarity) {
  const DefinitionTables& tables = *backend.title.tables;
  std::vector<const MonsterDef*> races;
  for (int tier = int(rarity); tier >= 0 && races.empty(); tier--)
    for (const MonsterDef& race : tables.MonsterDefs)
      if ((race.tierLevel == tier || race.tierLevel == tier - 1) && !IsEvolved(tables, race.monsterRaceID))
        races.push_back(&race);
  if (races.empty()) throw std::runtime_error("no race hatches from such an egg");
  auto owned = [&](const MonsterDef* race) {
    return std::ranges::count(player.inventory, "Monster_" + race->monsterRaceID, &ItemInstanceData::ItemId);
  };
  auto least = owned(std::ranges::min(races, {}, owned));
  std::erase_if(races, [&](const MonsterDef* race) { return owned(race) > least; });
  std::vector<int> rates;
  for (const MonsterDef* race : races) rates.push_back(race->tierRate);
  return backend.Grant(player, "Monster_" + races[Roll(rates)]->monsterRaceID);
}

OpenChestResult GiveContents(LocalBackend& backend, LocalPlayer& player, const ChestDef& chest) {
  OpenChestResult contents;
  contents.success = true;
  contents.Gold = Amount(100, chest.gold_Min, chest.gold_Max);
  contents.Gems = Amount(chest.gems_Prob, chest.gems_Min, chest.gems_Max);
  contents.RainbowStones = Amount(chest.stones_Prob, chest.stones_Min, chest.stones_Max);
  player.currencies[PlayfabKeys::CURRENCY_NAME_GOLD] += contents.Gold;
  player.currencies[PlayfabKeys::CURRENCY_NAME_GEMS] += contents.Gems;
  player.currencies[PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES] += contents.RainbowStones;
  contents.Candy = GiveCandy(player, *backend.title.tables, Amount(100, chest.candy_Min, chest.candy_Max));
  constexpr int chestWithHat = 5;
  contents.Clothes = chest.id == chestWithHat ? GiveLessonsHat(backend, player, chest) : GiveClothes(backend, player, chest);

  ChestType kind = ChestType::Battle;
  FromText(chest.chestType, kind);
  if (kind == ChestType::Shop_Mega)
    contents.Monster = Hatch(backend, player, EggTag::EPIC);
  else if (chest.sprite == "chest_school")
    contents.Egg = GiveLessonsEgg(backend, player, chest);
  else if (Happens(EggChance(kind)))
    contents.Egg = GiveEgg(backend, player);
  return contents;
}
