#pragma once
#include "game/records/battle/BattleLog.h"
#include "game/records/monsters/MonsterData.h"
#include "game/records/tables/MonsterDef.h"

/// What one monster did and suffered in a battle. Times are in seconds.
struct MonsterStatistics {
  float totalTimeInBattle = 0;
  int totalDamageReceived = 0;
  int totalDamageDone = 0;
  float timeInCurrentBattle = 0;
  int damageReceivedInCurrentBattle = 0;
  int damageDoneInCurrentBattle = 0;
  bool turboUsed = false;
  bool styleActivated = false;

  void Reset() { *this = {}; }
  bool operator==(const MonsterStatistics&) const = default;
  DESCRIBE(MonsterStatistics, Nothing,
           FIELDS(totalTimeInBattle, totalDamageReceived, totalDamageDone, timeInCurrentBattle, damageReceivedInCurrentBattle,
                  damageDoneInCurrentBattle, turboUsed, styleActivated))
};

/// On the wire attribute levels are a JSON text.
void WriteValue(ByteWriter& writer, const AttributeLevels& in);
void ReadValue(ByteReader& reader, AttributeLevels& out);

/// A monster as it fights. It is sent in the order of its FIELDS, so changing that order would break the talk with peers.
struct MonsterDataInBattle : MonsterData {
  int maxHP = 0;
  int maxMP = 0;
  int curHP = 0;
  float curMP = 0;
  float energyRecover = 0;  // per second
  MonsterSkinData MonsterSkinDataActive;
  MonsterStatistics statistics;

  MonsterDataInBattle() = default;
  explicit MonsterDataInBattle(const MonsterDef& race);
  /// Copies a monster for another battle: with new statistics, and without what only menus need.
  static MonsterDataInBattle ForNewBattle(const MonsterDataInBattle& other);

  int GetSkillIDForSlot(int i) const { return GetSkill(i); }
  MonsterBattleLogData GetLogData() const;

  DESCRIBE(MonsterDataInBattle, Nothing,
           FIELDS(nickName, monsterRaceID, monsterUID, curHP, curMP, maxHP, maxMP, energyRecover, level, skillID1, skillID2,
                  skillID3, skillID4, styleID, attributeLevels, MonsterSkinDataActive, statistics))
};
