#pragma once
#include <algorithm>
#include <memory>

#include "game/records/monsters/MonsterSkinData.h"
#include "game/records/monsters/MonsterTeamData.h"
#include "game/records/tables/CurveData.h"

/// One of a player's monsters. Menus that show or change the same monster share its record.
struct MonsterData {
  OptionalText nickName;
  OptionalText monsterUID;
  OptionalText monsterRaceID;
  int raceOrder = 0;
  int level = 0;
  int totalCandy = 0;  // all candy that it ever got
  int monsterEvoFamily = 0;
  int skillID1 = -1, skillID2 = -1, skillID3 = -1, skillID4 = -1;      // -1 if the slot is empty
  int styleID = -1;                                                    // -1 if it has none
  std::map<std::string, GeneratedChromaOptions> skinGeneratedChromas;  // by the skin's id
  std::string selectedSkin;                                            // the id of a family of skins
  MonsterSkinData SelectedSkinData;
  std::vector<int> learnedSkills;
  AttributeLevels attributeLevels;
  int assignedAttributePoints = 0;
  int currentTeamIndex = 0;
  int currentPositionInTeamIndex = 0;

  MonsterData() = default;
  /// Copies a monster, and gives it what a team has chosen for it.
  MonsterData(const MonsterTeamEntry& teamEntry, const MonsterData& otherEntry);

  /// A number by which peers tell monsters apart, made from the UID.
  int HashedMonsterUID() const;
  /// Removes what a team has chosen: skills, style, attributes and skin. Learned skills stay.
  void Reset();
  /// Copies everything but the evolution family and the assigned points.
  void GetValuesFrom(const MonsterData& other);
  bool HasLearnedSkill(int skillUID) const { return std::ranges::find(learnedSkills, skillUID) != learnedSkills.end(); }
  /// The skill in slot 0 to 3, or -1.
  int GetSkill(int index) const;
  void SetSkill(int index, int skillID);
  /// Gives the monster what a team has chosen for it.
  void LoadTeamConfig(const MonsterTeamEntry& monsterTeamEntry);
  /// The candy that it has collected since it reached its present level.
  static float GetCandyForCurrentLevel(int curLevel, int totalCandy, const CurveData& levelUpCurve);
};
