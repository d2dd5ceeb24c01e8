#pragma once
#include "game/records/OptionalText.h"
#include "game/records/monsters/Attribute.h"

struct MonsterData;

/// What a team has chosen for one of the player's monsters. The player's data stores it with these names, in this order.
struct MonsterTeamEntry {
  OptionalText nickName;
  OptionalText MonsterUID;
  int skillID1 = 0, skillID2 = 0, skillID3 = 0, skillID4 = 0;
  int stanceID = -1;  // the battle style's id
  std::map<Attribute, int> attributeLevels;
  OptionalText selectedSkin = "";
  int selectedChromaOption = 0;

  MonsterTeamEntry() = default;
  explicit MonsterTeamEntry(const MonsterData& monster);
  bool operator==(const MonsterTeamEntry&) const = default;
  DESCRIBE(MonsterTeamEntry, Nothing,
           FIELDS(nickName, MonsterUID, skillID1, skillID2, skillID3, skillID4, stanceID, attributeLevels, selectedSkin,
                  selectedChromaOption))
};

/// One of the player's teams. Screens that edit it share the record.
struct MonsterTeamData {
  static constexpr int MAX_MONSTERS_PER_TEAM = 5;
  OptionalText name;
  OptionalText uid;
  std::vector<MonsterTeamEntry> monsterEntries;

  /// Copies the name and the monsters, but not the uid.
  void Copy(const MonsterTeamData& other) {
    name = other.name;
    monsterEntries = other.monsterEntries;
  }
  bool operator==(const MonsterTeamData&) const = default;
  DESCRIBE(MonsterTeamData, Nothing, FIELDS(name, uid, monsterEntries))
};
