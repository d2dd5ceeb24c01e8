#include "game/records/battle/MonsterTeamInBattle.h"

#include "engine/base/Log.h"

MonsterTeamInBattle MonsterTeamInBattle::ForNewBattle() const {
  MonsterTeamInBattle copy;
  for (size_t i = 0; i < monsters.size(); i++)
    if (monsters[i]) copy.monsters[i] = std::make_shared<MonsterDataInBattle>(MonsterDataInBattle::ForNewBattle(*monsters[i]));
  return copy;
}

int MonsterTeamInBattle::GetNumMonsters() const {
  return int(std::ranges::count_if(monsters, [](auto& monster) { return monster != nullptr; }));
}
int MonsterTeamInBattle::NumMonstersAlive() const {
  return int(std::ranges::count_if(monsters, [](auto& monster) { return monster && monster->curHP > 0; }));
}
int MonsterTeamInBattle::GetMaxLevel() const {
  int highest = 0;
  for (auto& monster : monsters)
    if (monster) highest = std::max(highest, monster->level);
  return highest;
}

void MonsterTeamInBattle::SetMonster(int index, std::shared_ptr<MonsterDataInBattle> monsterData) {
  if (HasSlot(index)) monsters[size_t(index)] = std::move(monsterData);
}

int MonsterTeamInBattle::GetMonsterIndex(const MonsterData& monster) const {
  for (int i = 0; i < NumOfMonsterSlots; i++)
    if (auto& own = monsters[size_t(i)]; own && own->monsterUID == monster.monsterUID) return i;
  LogError("[GetMonsterIndex] - the monster provided was not found in the player's team");
  return -1;
}

bool MonsterTeamInBattle::SwapMonster(int fromIndex, int toIndex) {
  if (!HasSlot(fromIndex) || !HasSlot(toIndex)) return false;
  std::swap(monsters[size_t(fromIndex)], monsters[size_t(toIndex)]);
  return true;
}

bool MonsterTeamInBattle::SwapDeadMonster(int toIndex) {
  if (!HasSlot(toIndex)) return false;
  auto knockedOut = std::exchange(monsters[0], monsters[size_t(toIndex)]);
  std::move(monsters.begin() + toIndex + 1, monsters.end(), monsters.begin() + toIndex);
  monsters.back() = std::move(knockedOut);
  return true;
}

BattleLogTeam MonsterTeamInBattle::GetLogData() const {
  BattleLogTeam team;
  for (size_t i = 0; i < monsters.size(); i++)
    if (monsters[i]) team[i] = monsters[i]->GetLogData();
  return team;
}

void WriteValue(ByteWriter& writer, const MonsterTeamInBattle& in) {
  writer.Write(in.name, uint32_t(in.GetNumMonsters()));
  for (size_t i = 0; i < in.monsters.size(); i++)
    if (in.monsters[i]) writer.Write(uint32_t(i), *in.monsters[i]);
}

void ReadValue(ByteReader& reader, MonsterTeamInBattle& out) {
  MonsterTeamInBattle team;
  reader.Read(team.name);
  for (auto count = reader.Read<uint32_t>(); count > 0; count--) {
    int slot = reader.Read<int>();
    team.SetMonster(slot, std::make_shared<MonsterDataInBattle>(reader.Read<MonsterDataInBattle>()));
  }
  out = std::move(team);
}
