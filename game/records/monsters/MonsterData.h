#pragma once
#include <algorithm>
#include <memory>

#include "game/records/monsters/MonsterSkinData.h"
#include "game/records/monsters/MonsterTeamData.h"
#include "game/records/tables/CurveData.h"

/// A player's monster. Menus that show or change the same monster share one record.
struct MonsterData {
  OptionalText nickName;
  OptionalText monsterUID;
  OptionalText monsterRaceID;
  int raceOrder = 0;
  int level = 0;
  int totalCandy = 0;  // over all levels
  int monsterEvoFamily = 0;
  int skillID1 = -1, skillID2 = -1, skillID3 = -1, skillID4 = -1;      // -1: an empty slot
  int styleID = -1;                                                    // -1: none
  std::map<std::string, GeneratedChromaOptions> skinGeneratedChromas;  // by skin id
  std::string selectedSkin;                                            // a skin family's id
  MonsterSkinData SelectedSkinData;
  std::vector<int> learnedSkills;
  AttributeLevels attributeLevels;
  int assignedAttributePoints = 0;
  int currentTeamIndex = 0;
  int currentPositionInTeamIndex = 0;

  MonsterData() = default;
  /// The owned monster as a team has configured it.
  MonsterData(const MonsterTeamEntry& teamEntry, const MonsterData& otherEntry);

  /// Made from the UID; peers tell monsters apart by it.
  int HashedMonsterUID() const;
  /// Takes off what a team has put on: skills, style, attributes and skin. What it has learned stays.
  void Reset();
  /// Everything but the evolution family and the assigned points.
  void GetValuesFrom(const MonsterData& other);
  bool HasLearnedSkill(int skillUID) const { return std::ranges::find(learnedSkills, skillUID) != learnedSkills.end(); }
  /// Slots 0 to 3; -1 for any other.
  int GetSkill(int index) const;
  void SetSkill(int index, int skillID);
  /// Puts a team's configuration on.
  void LoadTeamConfig(const MonsterTeamEntry& monsterTeamEntry);
  /// The candy gathered toward the next level.
  static float GetCandyForCurrentLevel(int curLevel, int totalCandy, const CurveData& levelUpCurve);
};
