#include "game/records/monsters/MonsterData.h"

#include <cstring>

#include "engine/base/Codec.h"

MonsterData::MonsterData(const MonsterTeamEntry& teamEntry, const MonsterData& otherEntry)
    : nickName(teamEntry.nickName),
      monsterUID(otherEntry.monsterUID),
      monsterRaceID(otherEntry.monsterRaceID),
      raceOrder(otherEntry.raceOrder),
      level(otherEntry.level),
      totalCandy(otherEntry.totalCandy),
      skillID1(teamEntry.skillID1),
      skillID2(teamEntry.skillID2),
      skillID3(teamEntry.skillID3),
      skillID4(teamEntry.skillID4),
      styleID(teamEntry.stanceID),
      skinGeneratedChromas(otherEntry.skinGeneratedChromas),
      selectedSkin(otherEntry.selectedSkin),
      SelectedSkinData(otherEntry.SelectedSkinData),
      learnedSkills(otherEntry.learnedSkills),
      attributeLevels(otherEntry.attributeLevels) {}

int MonsterData::HashedMonsterUID() const {
  int hash;
  std::memcpy(&hash, Md5(monsterUID).data(), sizeof hash);
  return hash;
}

void MonsterData::Reset() {
  attributeLevels.clear();
  skillID1 = skillID2 = skillID3 = skillID4 = styleID = -1;
  selectedSkin.clear();
  SelectedSkinData = MonsterSkinData(monsterRaceID);
}

void MonsterData::GetValuesFrom(const MonsterData& other) {
  int family = monsterEvoFamily, points = assignedAttributePoints;
  *this = other;
  monsterEvoFamily = family;
  assignedAttributePoints = points;
}

int MonsterData::GetSkill(int index) const {
  const int skills[] = {skillID1, skillID2, skillID3, skillID4};
  return index >= 0 && index < 4 ? skills[index] : -1;
}

void MonsterData::SetSkill(int index, int skillID) {
  int* const skills[] = {&skillID1, &skillID2, &skillID3, &skillID4};
  if (index >= 0 && index < 4) *skills[index] = skillID;
}

void MonsterData::LoadTeamConfig(const MonsterTeamEntry& entry) {
  nickName = entry.nickName;
  skillID1 = entry.skillID1;
  skillID2 = entry.skillID2;
  skillID3 = entry.skillID3;
  skillID4 = entry.skillID4;
  styleID = entry.stanceID;
  attributeLevels.clear();
  for (auto [attribute, level] : entry.attributeLevels) attributeLevels.emplace(attribute, level);
  selectedSkin = entry.selectedSkin;
  SelectedSkinData = MonsterSkinData(monsterRaceID, entry.selectedSkin);
  SelectedSkinData.SelectedChromaOption = entry.selectedChromaOption;
  SelectedSkinData.ApplySelectedGeneratedChroma(*this);
}

float MonsterData::GetCandyForCurrentLevel(int curLevel, int totalCandy, const CurveData& levelUpCurve) {
  float used = 0;
  for (auto [level, candy] : levelUpCurve.values)
    if (level <= curLevel) used += candy;
  return float(totalCandy) - used;
}

MonsterTeamEntry::MonsterTeamEntry(const MonsterData& monster)
    : nickName(monster.nickName),
      MonsterUID(monster.monsterUID),
      skillID1(monster.skillID1),
      skillID2(monster.skillID2),
      skillID3(monster.skillID3),
      skillID4(monster.skillID4),
      stanceID(monster.styleID),
      selectedSkin(monster.selectedSkin),
      selectedChromaOption(monster.SelectedSkinData.SelectedChromaOption) {
  for (auto& [attribute, stat] : monster.attributeLevels) attributeLevels.emplace(attribute, stat.baseValue);
}
