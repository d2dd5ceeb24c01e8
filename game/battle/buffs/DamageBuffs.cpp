// What changes the damage that the bearer does or takes.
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

/// All but some skills.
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

/// Hits harder and takes less, by the same share for each level.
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

/// Only one at a time; the same once more ends it. Factors are in percent.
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

/// Takes that much in percent, and can do nothing.
template <int received> class Shell : public Hold<UsingSkills> {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= received / 100.0f;
  }
};

/// Takes less by a share that its definition names.
class EndureBuff : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= 1 - mDef->GetCustomDataFloat("protectedShare");
  }
};

/// The same, until the bearer itself breaks the peace.
class AuraOfPeace : public EndureBuff {
 public:
  void OnMonsterStateChange(StateTags state) override {
    if (state == StateTags::CAST) Finish();
  }
};

/// Takes a share of each hit until it has taken all that it can. Light and poison pass it.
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

/// Whatever comes, one hit point stays.
class NotToday : public BuffControllerBase {
 public:
  int LeastHP() const override { return 1; }
};

class HungerageBuff : public NotToday {
 public:
  bool ProtectsFromInterrupt() const override { return true; }
  bool ProtectsFromForcedChange() const override { return true; }
};

/// The next Fire skill hurts twice as much, and burns it off.
class Oil : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (AsSkill(effect) && effect->attribute == Attribute::Fire) damage *= 2;
  }
  void OnSkillEffectReceived(const SkillDef& skill, bool, MonsterController*) override {
    if (skill.attribute == Attribute::Fire) Stop();  // after this hit: it is in force until its monster's step ends
  }
};

/// Hurts a strong monster more than a weak one.
class TargetDependantEffect : public BuffControllerBase {
 public:
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef*, float& damage) override {
    bool isStrong = mMonster->HPShare() > 0.5f;
    damage *= 1 + mDef->GetCustomDataFloat(isStrong ? ParamKey("damageAddedPercent") : ParamKey("damageAddedPercentWeak"));
  }
};

/// Whoever comes to strike the bearer pays for it.
class SpikyShell : public BuffControllerBase {
 public:
  void OnSkillEffectReceived(const SkillDef& skill, bool isAffected, MonsterController* caster) override {
    MovementType way = skill.movementType;
    bool comesNear = way == MovementType::Melee || way == MovementType::Charge || way == MovementType::Custom;
    if (isAffected && comesNear && skill.DoesDamage() && caster && caster != mMonster.Get())
      caster->Hurt(*this, CalculateDamageAfterModifiers(*caster));
  }
};

/// Gives back a share of all that the bearer has taken, when its time is up.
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

/// Every second attack of the bearer misses.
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
