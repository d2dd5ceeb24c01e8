#pragma once
#include "game/records/tables/BuffDef.h"
#include "game/records/tables/SkillDef.h"

class MonsterController;
struct FX_CustomData;

/// What skills and buffs have in common as sources of effects.
class IBattleEffector {
 public:
  virtual ~IBattleEffector() = default;
  /// Who uses the skill, or who cast the buff.
  virtual MonsterController* OwnerMonster() const = 0;
  virtual const IScaledDef* BattleEffectorData() const = 0;
  /// 0 without an owner.
  virtual uint32_t OwnerNetId() const = 0;
  /// A skill's controller id; a buff's identity within its battle.
  virtual int EffectorId() const = 0;
  /// None for most.
  virtual const FX_CustomData* CustomFxData() const = 0;
  virtual int HashedOwnerMonsterUID() const = 0;
};

/// Skills and buffs have ids of their own kind; these tell them apart. None for none.
inline const SkillDef* AsSkill(const IScaledDef* def) { return dynamic_cast<const SkillDef*>(def); }
inline const BuffDef* AsBuff(const IScaledDef* def) { return dynamic_cast<const BuffDef*>(def); }
inline bool IsSkill(const IScaledDef* def, int id) {
  const SkillDef* skill = AsSkill(def);
  return skill && skill->id == id;
}
