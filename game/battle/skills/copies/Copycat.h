#pragma once
#include "game/battle/skills/copies/CopyingSkill.h"

/// Becomes the last skill that the enemy has used, for one energy less. While it is cast, its monster looks like the enemy.
class Copycat : public CopyingSkill {
 public:
  void OnDestroy() override;
  void OnMonsterStateChanged(StateTags state) override;
  void Serialize(ByteWriter& writer) const override;
  void Deserialize(ByteReader& reader) override;
  void ReceiveMessage(ByteReader& reader) override;

 private:
  struct Seen {
    int skillId = -1;
    MonsterSkinData skin;
    int attributeLevel = 0;
    int mpCost = 0;
    float castTime = 0;
    MonsterMovementParams steps;
    DESCRIBE(Seen, Nothing, FIELDS(skillId, skin, attributeLevel, mpCost, castTime, steps))
  };
  void WatchEnemy();
  void OnEnemyStateChanged(StateTags state, MonsterController& enemy);
  void Become(const Seen& seen);
  void Offer();

  Ref<MonsterController> m_enemy;
  std::optional<Seen> m_next;  // waits until its monster is idle
  Seen m_present;              // what its slot holds now
};
