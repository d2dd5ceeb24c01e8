#include "localworld/chests/LocalChests.h"

#include <algorithm>

#include "engine/base/FromText.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"

namespace {
constexpr size_t battleChestPlaces = 3;  // the home screen has room for so many

template <class Def> const Def* DefOf(const DataList<Def>& defs, std::string_view prefix, const ItemInstanceData& item) {
  if (!item.ItemId.starts_with(prefix)) return nullptr;
  std::optional<int> id = ParseNumber<int>(item.ItemId.substr(prefix.size()));
  return id ? defs[*id] : nullptr;
}

bool IsOfKind(const ChestDef& chest, ChestType kind) { return Iequals(chest.chestType, NameOf(kind)); }

int ArenaFor(const DefinitionTables& tables, int fame) {
  int arena = 0;
  for (const RankDef& rank : tables.RankDefs)
    if (rank.minRankPoints <= fame) arena = std::max(arena, rank.arena);
  return arena;
}
}  // namespace

const ChestDef* ChestDefOf(const LocalBackend& backend, const ItemInstanceData& item) {
  return DefOf(backend.title.tables->ChestDefs, "Chest_", item);
}
const EggDef* EggDefOf(const LocalBackend& backend, const ItemInstanceData& item) {
  return DefOf(backend.title.tables->EggDefs, "Egg_", item);
}

std::vector<ItemInstanceData> ChestsOf(const LocalBackend& backend, const LocalPlayer& player, ChestType kind) {
  std::vector<ItemInstanceData> chests;
  for (const ItemInstanceData& item : player.inventory)
    if (const ChestDef* def = ChestDefOf(backend, item); def && IsOfKind(*def, kind)) chests.push_back(item);
  return chests;
}

const ChestDef* ChestFor(const LocalBackend& backend, ChestType kind, int fame) {
  const ChestDef* best = nullptr;
  int arena = ArenaFor(*backend.title.tables, fame);
  for (const ChestDef& chest : backend.title.tables->ChestDefs)
    if (IsOfKind(chest, kind) && chest.arenaLevel <= arena && (!best || chest.arenaLevel >= best->arenaLevel)) best = &chest;
  return best;
}

std::optional<ItemInstanceData> GrantChest(LocalBackend& backend, LocalPlayer& player, ChestType kind) {
  if (kind == ChestType::Battle && ChestsOf(backend, player, kind).size() >= battleChestPlaces) return {};
  const ChestDef* chest = ChestFor(backend, kind, player.statistics[FAME_KEY]);
  if (!chest) return {};
  return backend.Grant(player, "Chest_" + std::to_string(chest->id));
}

ContainerTimers::ContainerTimers(LocalPlayer& player, const char* key) : m_player(player), m_key(key) {
  if (std::string text = player.ReadOnlyData(key); !text.empty()) ReadJson(text, m_timers).ThrowIfAny();
}

DateTime ContainerTimers::StartOf(const std::string& instanceId) const {
  auto timer = std::ranges::find(m_timers, instanceId, &UnlockingContainerData::containerItemInstanceId);
  return timer == m_timers.end() ? DateTime::max : timer->startUnlockingTime;
}

void ContainerTimers::Start(const std::string& instanceId) {
  m_timers.push_back({instanceId, Clock().Now()});
  Save();
}

void ContainerTimers::StartAlone(const std::string& instanceId) {
  std::erase_if(m_timers, [&](auto& timer) { return timer.containerItemInstanceId != instanceId; });
  StartOf(instanceId) == DateTime::max ? Start(instanceId) : Save();
}

void ContainerTimers::Forget(const std::string& instanceId) {
  if (std::erase_if(m_timers, [&](auto& timer) { return timer.containerItemInstanceId == instanceId; })) Save();
}

void ContainerTimers::Save() { m_player.SetReadOnlyData(m_key, WriteJson(m_timers).Text()); }
