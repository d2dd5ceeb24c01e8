// Buffs that change the damage which their monster does or takes.
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/Hold.h"
#include "game/battle/buffs/LevelBuff.h"

namespace Buffs {
class DamageAddition : public BuffControllerBase {
 public:
  void OnCreate() override { m_share = mDef->GetScaledCustomDataFloat("damageAddedPercent", OwnerLevels()); }
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override { damage *= 1 + m_share; }

 private:
  float m_share = 0;
};

/// More damage with all but some skills.
class Sharpen : public DamageAddition {
 public:
  void OnCreate() override {
    DamageAddition::OnCreate();
    if (mDef->HasCustomData("exludedSkills")) m_excluded = mDef->GetCustomDataStringList("exludedSkills").value_or(m_excluded);
  }
  void ModifyInflictedDamage(const IScaledDef* effect, float& damage) override {
    const SkillDef* skill = AsSkill(effect);
    if (!skill || !std::ranges::count(m_excluded, skill->name)) DamageAddition::ModifyInflictedDamage(effect, damage);
  }

 private:
  std::vector<std::string> m_excluded;
};

class DarkRitualBuff : public BuffControllerBase {
 public:
  void OnCreate() override { BuffLevel = std::max(BuffLevel, 1); }
  void ModifyInflictedDamage(const IScaledDef* effect, float& damage) override {
    bool isDark = effect && (effect->attribute == Attribute::Evil || effect->attribute == Attribute::Light);
    if (isDark) damage = std::ldexp(damage, BuffLevel);
  }
};

/// The monster does more damage and takes less. Each level adds the same share.
class MeditateBuff : public FadingBuff {
 public:
  void OnCreate() override {
    FadingBuff::OnCreate();
    m_share = mDef->GetScaledCustomDataFloat("statBonus", OwnerLevels()) * 0.01f;
  }
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override {
    damage = std::max(0.0f, damage * (1 + m_share * float(BuffLevel)));
  }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!IsSkill(effect, KnownSkills::SoulPierce)) damage = std::max(0.0f, damage * (1 - m_share * float(BuffLevel)));
  }

 private:
  float m_share = 0;
};

/// Replaces any other stance. When it is cast again, it ends. Both factors are in percent.
template <int inflicted, int received> class Stance : public BuffControllerBase {
 public:
  void OnBuffAdded(const BuffDef& buff) override {
    if (buff.tag == "Stance" && buff.name != mDef->name) Stop();
  }
  void OnRefresh() override { Finish(); }
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override { damage *= inflicted / 100.0f; }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= received / 100.0f;
  }
};

/// The monster can use no skill, and takes only this percentage of all damage.
template <int received> class Shell : public Hold<UsingSkills> {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= received / 100.0f;
  }
};

/// Lowers all damage that the monster takes by a share from the definition.
class EndureBuff : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= 1 - mDef->GetCustomDataFloat("protectedShare");
  }
};

/// The same as Endure, but it ends when the monster itself begins a cast.
class AuraOfPeace : public EndureBuff {
 public:
  void OnMonsterStateChange(StateTags state) override {
    if (state == StateTags::CAST) Finish();
  }
};

/// Absorbs a share of each hit until it has absorbed all that it can. It doesn't help against light, poison and SoulPierce.
class Armor : public BuffControllerBase {
 public:
  void OnCreate() override {
    for (auto& other : mMonster->Buffs().All())
      if (other->Def()->tag == "ObsidianAbsorption" && other->Def()->name != mDef->name && Decides()) other->Stop();
    OnRefresh();
  }
  void OnRefresh() override { m_resistance = mDef->GetScaledCustomDataInt("resistance", OwnerLevels()); }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (ShouldBeDestroyed() || PassesArmour(effect) || (effect && effect->attribute == Attribute::Light)) return;
    int share = std::clamp(mDef->GetScaledCustomDataInt("absorptionPctg", OwnerLevels()), 0, 100);
    int absorbed = ToInt(damage * float(share) * 0.01f + 0.5f);
    damage = std::max(damage - float(absorbed), 0.0f);
    m_resistance -= absorbed;
    if (m_resistance <= 0) Stop();
  }

 private:
  int m_resistance = 0;
};

class RockSkin : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef*, float& damage) override { damage -= 5; }
};

/// The monster keeps at least one hit point.
class NotToday : public BuffControllerBase {
 public:
  int LeastHP() const override { return 1; }
};

class HungerageBuff : public NotToday {
 public:
  bool ProtectsFromInterrupt() const override { return true; }
  bool ProtectsFromForcedChange() const override { return true; }
};

/// Doubles the damage of the next Fire skill, and ends with that.
class Oil : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (AsSkill(effect) && effect->attribute == Attribute::Fire) damage *= 2;
  }
  void OnSkillEffectReceived(const SkillDef& skill, bool, MonsterController*) override {
    if (skill.attribute == Attribute::Fire) Stop();  // it counts for this hit: it is removed at the end of the monster's step
  }
};

/// The damage to its monster grows by one share while that has more than half of its hit points, and by another one below.
class TargetDependantEffect : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef*, float& damage) override {
    bool isStrong = mMonster->HPShare() > 0.5f;
    damage *= 1 + mDef->GetCustomDataFloat(isStrong ? ParamKey("damageAddedPercent") : ParamKey("damageAddedPercentWeak"));
  }
};

/// Hurts each monster that comes close to strike this one.
class SpikyShell : public BuffControllerBase {
 public:
  void OnSkillEffectReceived(const SkillDef& skill, bool isAffected, MonsterController* caster) override {
    MovementType way = skill.movementType;
    bool comesNear = way == MovementType::Melee || way == MovementType::Charge || way == MovementType::Custom;
    if (isAffected && comesNear && skill.DoesDamage() && caster && caster != mMonster.Get())
      caster->Hurt(*this, CalculateDamageAfterModifiers(*caster));
  }
};

/// Counts the damage that the monster takes. When its time is up, the enemy gets a share of it.
class AvengerAngel : public BuffControllerBase {
 public:
  void OnDamageTaken(const DamageEventData& event) override {
    if (event.HasFlag(DamageFlags::Damage)) m_remembered += event.amount;
  }
  void OnExpired() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    int revenge = RoundToInt(float(m_remembered) * mDef->GetCustomDataFloat("revengeShare"));
    if (enemy && enemy->IsOnField() && revenge > 0) enemy->Hurt(*this, CalculateDamageAfterTargetModifiers(*enemy, revenge));
  }

 private:
  int m_remembered = 0;
};

/// Every second attack of the monster misses.
class SandstormBuff : public BuffControllerBase {
 public:
  bool SpoilsAttack() override { return ++m_attacks % 2 == 0; }

 private:
  int m_attacks = 0;
};
}  // namespace Buffs

void AddDamageBuffs(BuffMakers& makers) {
  makers["DamageAddition"] = {NewBuff<Buffs::DamageAddition>, "damageAddedPercent"};
  makers["Sharpen"] = {NewBuff<Buffs::Sharpen>, "damageAddedPercent"};
  makers["DarkRitualBuff"] = NewBuff<Buffs::DarkRitualBuff>;
  makers["MeditateBuff"] = {NewBuff<Buffs::MeditateBuff>, "statBonus"};
  makers["DefensiveStance"] = NewBuff<Buffs::Stance<50, 50>>;
  makers["SuicideStance"] = NewBuff<Buffs::Stance<200, 200>>;
  makers["Shell"] = NewBuff<Buffs::Shell<50>>;
  makers["HardShell"] = NewBuff<Buffs::Shell<25>>;
  makers["EndureBuff"] = {NewBuff<Buffs::EndureBuff>, "protectedShare"};
  makers["AuraOfPeace"] = {NewBuff<Buffs::AuraOfPeace>, "protectedShare"};
  makers["Armor"] = {NewBuff<Buffs::Armor>, "resistance absorptionPctg"};
  makers["RockSkin"] = NewBuff<Buffs::RockSkin>;
  makers["NotToday"] = NewBuff<Buffs::NotToday>;
  makers["HungerageBuff"] = NewBuff<Buffs::HungerageBuff>;
  makers["Oil"] = NewBuff<Buffs::Oil>;
  makers["TargetDependantEffect"] = {NewBuff<Buffs::TargetDependantEffect>, "damageAddedPercent damageAddedPercentWeak"};
  makers["SpikyShell"] = {NewBuff<Buffs::SpikyShell>, "damage"};
  makers["AvengerAngel"] = {NewBuff<Buffs::AvengerAngel>, "revengeShare"};
  makers["SandstormBuff"] = NewBuff<Buffs::SandstormBuff>;
}
