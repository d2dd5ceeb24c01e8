#pragma once
#include "game/records/tables/BuffDef.h"
#include "game/records/tables/SkillDef.h"

class MonsterController;
struct FX_CustomData;

/// The source of an effect: a skill or a buff.
class IBattleEffector {
 public:
  virtual ~IBattleEffector() = default;
  /// The monster that uses the skill, or that cast the buff.
  virtual MonsterController* OwnerMonster() const = 0;
  virtual const IScaledDef* BattleEffectorData() const = 0;
  /// 0 if there is no owner any more.
  virtual uint32_t OwnerNetId() const = 0;
  /// The id of a skill's controller, or a number that the buff alone has in its battle.
  virtual int EffectorId() const = 0;
  /// Null unless it has a place of its own for its effects.
  virtual const FX_CustomData* CustomFxData() const = 0;
  virtual int HashedOwnerMonsterUID() const = 0;
};

/// A skill and a buff may have the same id. These functions tell the two apart. For null they return null or false.
inline const SkillDef* AsSkill(const IScaledDef* def) { return dynamic_cast<const SkillDef*>(def); }
inline const BuffDef* AsBuff(const IScaledDef* def) { return dynamic_cast<const BuffDef*>(def); }
inline bool IsSkill(const IScaledDef* def, int id) {
  const SkillDef* skill = AsSkill(def);
  return skill && skill->id == id;
}
