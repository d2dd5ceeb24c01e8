// Buffs that keep a monster from doing something, and those that protect from this.
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/Hold.h"
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
class Sleep : public Hold<Everything> {
 public:
  void OnSkillEffectReceived(const SkillDef&, bool, MonsterController*) override { Stop(); }
};

/// Holds the monster until a skill hits it. Ends at once unless the monster is idle.
class Lullabee : public Hold<UsingSkills | Changing> {
 public:
  void OnCreate() override {
    if (mMonster->CurrentStateTag() != StateTags::IDLE) Finish();
  }
  void OnSkillEffectReceived(const SkillDef&, bool, MonsterController*) override { Stop(); }
};

/// Holds the monster in its place. If it is running, it stops.
class Nailed : public Hold<Moving> {
 public:
  void OnCreate() override {
    if (Decides() && mMonster->CurrentStateTag() == StateTags::MOVE) mMonster->Interrupt(*this);
  }
};

/// Lets the monster use only skills that do damage, or only those that don't.
template <bool thatHurt> class SkillFilter : public BuffControllerBase {
 public:
  bool CanUseSkill(int skillIndex, int) const override {
    SkillControllerBase* skill = mMonster->GetSkill(skillIndex);
    const SkillDef* def = skill ? skill->SkillDefinition().get() : nullptr;
    return def && (def->DoesDamage() || def->HasAITag("doesDamage")) == thatHurt;
  }
};

class Taunt : public SkillFilter<true> {
 public:
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return false; }
};

class CuteFace : public SkillFilter<false> {
 public:
  void OnCreate() override {
    if (BuffControllerBase* charge = mMonster->Buffs().Find("EnergyBlastCharge"); charge && Decides()) charge->Stop();
  }
};

/// Melee attacks of this monster interrupt their target. An idle target is stunned.
class ElectrifyBuff : public BuffControllerBase {
 public:
  InterruptFlags WillSkillExecutionInterruptTarget(const SkillDef& skill, MonsterController& target) override {
    if (&target == mMonster.Get() || skill.movementType != MovementType::Melee) return InterruptFlags::None;
    return InterruptFlags(uint32_t(InterruptFlags::Cast) | uint32_t(InterruptFlags::Change) | uint32_t(InterruptFlags::Idle));
  }
  void OnSkillExecuted(const SkillDef& skill, bool success, const std::vector<MonsterController*>& targets) override {
    if (!Decides() || !success || skill.movementType != MovementType::Melee) return;
    for (MonsterController* target : targets)
      if (target != mMonster.Get() && target->CurrentStateTag() == StateTags::IDLE)
        target->Buffs().Add(*this, BuffDef::GenerateIdFromName("ElectrifyStun"));
  }
};

class Concentration : public BuffControllerBase {
 public:
  bool ProtectsFromInterrupt() const override { return true; }
};

/// Only one colour at a time: another one replaces it, and the same one again removes it.
class ColorChange : public BuffControllerBase {
 public:
  void OnBuffAdded(const BuffDef& buff) override {
    if (buff.tag == "Color" && buff.name != mDef->name) Stop();
  }
  void OnRefresh() override { Finish(); }
};

/// Protects from new debuffs. When it is cast again, it ends.
class ChillCandy : public BuffControllerBase {
 public:
  bool ProtectsFromBuffBeingAddedOrRefreshed(const BuffDef& buff, const IBattleEffector&) const override { return buff.isDebuff; }
  void OnRefresh() override { Finish(); }
};
}  // namespace Buffs

void AddControlBuffs(BuffMakers& makers) {
  using namespace Buffs;
  for (const char* name : {"AftershockStun", "ElectrifyStun", "Petra", "Shockwave", "Stun"})
    makers[name] = NewBuff<Hold<Everything>>;
  makers["ThunderboltStun"] = NewBuff<Hold<UsingSkills | Changing>>;
  makers["MovementStun"] = NewBuff<Nailed>;
  makers["Confusion"] = makers["Spiderweb"] = NewBuff<Hold<Changing>>;
  makers["Sleep"] = NewBuff<Sleep>;
  makers["Lullabee"] = NewBuff<Lullabee>;
  makers["Taunt"] = NewBuff<Taunt>;
  makers["CuteFace"] = NewBuff<CuteFace>;
  makers["ElectrifyBuff"] = NewBuff<ElectrifyBuff>;
  makers["Concentration"] = NewBuff<Concentration>;
  makers["ColorChange"] = NewBuff<ColorChange>;
  makers["ChillCandy"] = NewBuff<ChillCandy>;
}
