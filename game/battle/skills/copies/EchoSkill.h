#pragma once
#include "game/battle/skills/copies/CopyingSkill.h"

struct SkillRecord;

/// Repeats the last skill that its own monster has used. If there is none, it repeats that of the monster before it.
class EchoSkill : public CopyingSkill {
 public:
  void OnMonsterStateChanged(StateTags state) override;
  void Serialize(ByteWriter& writer) const override { writer.Write(m_present, m_echoed); }
  void Deserialize(ByteReader& reader) override;

 private:
  struct Echo {
    int skillId = -1;
    int mpCost = 0;
    float castTime = 0;
    MonsterMovementParams steps;
    DESCRIBE(Echo, Nothing, FIELDS(skillId, mpCost, castTime, steps))
  };
  void Hear(const SkillRecord& record);
  void Repeat(const Echo& echo);
  // If the definition has no such value, it neither allows nor forbids.
  bool Allows(const ParamKey& key) const { return mSkillDef->HasCustomData(key) && mSkillDef->GetCustomDataBool(key); }
  bool Forbids(const ParamKey& key) const { return mSkillDef->HasCustomData(key) && !mSkillDef->GetCustomDataBool(key); }

  Echo m_present;  // what its slot holds now
  struct Heard {
    int monsterUID = 0, skillId = -1;
    bool operator==(const Heard&) const = default;
    DESCRIBE(Heard, Nothing, FIELDS(monsterUID, skillId))
  };
  std::vector<Heard> m_echoed;
};
