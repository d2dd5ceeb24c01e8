// Buffs that change a monster's attributes, costs and times. Each keeps the tokens of its bonuses, so that these end with the
// buff.
#include "engine/base/FromText.h"
#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/LevelBuff.h"

namespace Buffs {
/// Raises one attribute, by more each time it is cast.
class SimpleAttributeBuff : public LevelBuff {
 public:
  void OnCreate() override {
    LevelBuff::OnCreate();
    std::string wrong = FromText(mDef->GetCustomDataString("attribute"), m_attribute);
    if (!wrong.empty()) LogError("Buff {}: {}", mDef->name, wrong);
    for (int level = 0; level < BuffLevel; level++) Raise();
  }
  void OnRefresh() override {
    LevelBuff::OnRefresh();
    Raise();
  }
  void OnDestroy() override { m_bonuses.clear(); }

 private:
  void Raise() {
    m_bonuses.push_back(mMonster->mModifiableAttributes.AddBonusAbsolute(m_attribute, mDef->GetCustomDataInt("bonusPerLevel")));
  }
  Attribute m_attribute = Attribute::Normal;
  std::vector<StatBonus> m_bonuses;
};

/// Each level raises all damage that the monster does.
class Hugify : public LevelBuff {
 public:
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override {
    damage *= 1 + float(BuffLevel) * mDef->GetCustomDataFloat("damageAddedPercent");
  }
};

/// The same as Hugify, but at a certain level the monster falls asleep.
class SugarOverdose : public Hugify {
 public:
  void OnRefresh() override {
    Hugify::OnRefresh();
    if (BuffLevel < mDef->GetCustomDataInt("levelOfSleep") || !Decides()) return;
    Stop();
    mMonster->Buffs().Add(*this, BuffDef::GenerateIdFromName("Sleep"));
  }
};

class Tailwind : public LevelBuff {
 public:
  void OnCreate() override {
    LevelBuff::OnCreate();
    Measure();
  }
  void OnRefresh() override {
    LevelBuff::OnRefresh();
    Measure();
  }
  float CastSpeedModifier() const override { return m_cast; }
  float AttackSpeedModifier() const override { return m_attack; }
  float MoveSpeedModifier() const override { return m_move; }

 private:
  void Measure() {
    m_cast = Share("castSpeedBonusPctg");
    m_attack = Share("attackSpeedBonusPctg");
    m_move = Share("moveSpeedBonusPctg");
  }
  float Share(std::string_view key) const { return mDef->GetScaledCustomDataForLevel(key, OwnerLevels(), BuffLevel) * 0.01f; }
  float m_cast = 0, m_attack = 0, m_move = 0;
};

class Exhausted : public LevelBuff {
 public:
  float CastSpeedModifier() const override { return mDef->GetCustomDataFloat("speedPenaltyPctg") * -0.01f * float(BuffLevel); }
  float MoveSpeedModifier() const override { return CastSpeedModifier(); }
};

/// Each hit that the monster takes makes it faster and stronger. At the end it loses control, and attacks by itself.
class FuryBuff : public BuffControllerBase {
 public:
  void OnCreate() override {
    BuffLevel = std::max(BuffLevel, 1);
    mMaxLevel = std::max(1, ToInt(mDef->GetCustomDataFloat("maxBonusLevel")));
    mLoseControlLevel = mDef->GetCustomDataFloat("loseControlLevel");
    for (int level = 1; level <= mMaxLevel; level++) {
      std::string suffix = std::to_string(level);
      m_levels.push_back({mDef->GetCustomDataFloat("castSpeedBonus" + suffix) * 0.01f,
                          mDef->GetCustomDataFloat("moveSpeedBonus" + suffix) * 0.01f,
                          mDef->GetScaledCustomDataFloat("damageAddedPercent" + suffix, OwnerLevels()) * 0.01f});
    }
  }
  float CastSpeedModifier() const override { return Now().castSpeed; }
  float MoveSpeedModifier() const override { return Now().moveSpeed; }
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override { damage *= 1 + Now().damage; }
  void OnDamageTaken(const DamageEventData& event) override {
    if (event.amount < 1 || event.HasFlag(DamageFlags::Energy)) return;
    BuffLevel = std::min(BuffLevel + 1, mMaxLevel);
    if (Decides()) Restart();
  }
  bool CanUseSkill(int, int) const override { return !mHasLostControl || mIsOwnWill; }
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return !mHasLostControl; }

 protected:
  void OnUpdate(float) override {
    mHasLostControl |= float(BuffLevel) >= mLoseControlLevel;
    if (mHasLostControl && Decides() && mMonster->CurrentStateTag() == StateTags::IDLE) Rage();
  }

 private:
  struct Level {
    float castSpeed, moveSpeed, damage;  // 0.1 means 10 % more
  };
  const Level& Now() const { return m_levels[size_t(std::clamp(BuffLevel, 1, mMaxLevel)) - 1]; }
  /// Uses one of the attacks that the monster can use now, at random.
  void Rage() {
    mIsOwnWill = true;
    std::vector<int> attacks;
    for (int i = 0; i < 4; i++)
      if (mMonster->CanUseSkill(i) && mMonster->GetSkill(i)->SkillDefinition()->DoesDamage()) attacks.push_back(i);
    if (!attacks.empty()) mMonster->ServerUseSkill(attacks[size_t(battle().random.Whole(0, int(attacks.size()) - 1))], 0, 0);
    mIsOwnWill = false;
  }

  std::vector<Level> m_levels;
  int mMaxLevel = 1;
  float mLoseControlLevel = 0;
  bool mHasLostControl = false;
  bool mIsOwnWill = false;  // whether the buff itself uses a skill now, and not the player
};

class Outburst : public BuffControllerBase {
 public:
  void OnCreate() override {
    m_bonus = mMonster->ModifiableEnergyRecoverRate.AddBonusPercent(mDef->GetCustomDataFloat("energyRegenMultiplier"));
  }
  void OnDestroy() override { m_bonus.End(); }
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return false; }

 private:
  StatBonus m_bonus;
};

class MultiplyEnergy : public BuffControllerBase {
 public:
  void OnExpired() override { mMonster->GainEnergy(*this, 3); }
};

/// Raises all attributes by CreationParam + 1. The classes below add, as many times, what the buff of a colour gives.
class SelfExplosion : public BuffControllerBase {
 public:
  void OnCreate() override {
    for (Attribute attribute : AttributesArray)
      m_bonuses.push_back(mMonster->mModifiableAttributes.AddBonusAbsolute(attribute, Times()));
  }
  void OnDestroy() override { m_bonuses.clear(); }

 protected:
  int Times() const { return CreationParam + 1; }
  float FromColour(const char* buff, const ParamKey& key) const {
    const BuffDef* colour = battle().tables().BuffDefs[BuffDef::GenerateIdFromName(buff)];
    return colour ? colour->GetCustomDataFloat(key) * float(Times()) : 0;
  }
  std::vector<StatBonus> m_bonuses;
};

class RedExplosion : public SelfExplosion {
 public:
  void OnCreate() override {
    SelfExplosion::OnCreate();
    m_speed = FromColour("ColorChange1", "speedBonus");
  }
  float CastSpeedModifier() const override { return m_speed; }
  float MoveSpeedModifier() const override { return m_speed; }

 private:
  float m_speed = 0;
};

class BlueExplosion : public SelfExplosion {
 public:
  void OnCreate() override {
    SelfExplosion::OnCreate();
    m_bonuses.push_back(
        mMonster->ModifiableEnergyRecoverRate.AddBonusPercent(FromColour("ColorChange2", "energyRecoveryRateBonus")));
  }
};

class VioletExplosion : public SelfExplosion {
 public:
  void OnCreate() override {
    SelfExplosion::OnCreate();
    m_damage = FromColour("ColorChange3", "damageAddedPercent");
  }
  void ModifyInflictedDamage(const IScaledDef*, float& damage) override { damage *= 1 + m_damage; }

 private:
  float m_damage = 0;
};

/// Lowers the cost or the cast time of the skills that the monster has now.
class CheaperSkills : public BuffControllerBase {
 public:
  void OnDestroy() override { m_bonuses.clear(); }

 protected:
  void Improve(int mpCost, float castTime) {
    for (auto& skill : mMonster->Skills()) {
      if (!skill->SkillDefinition()) continue;
      if (mpCost != 0) m_bonuses.push_back(skill->AddAbsoluteMpCostBonus(-mpCost));
      if (castTime != 0) m_bonuses.push_back(skill->AddAbsoluteCastTimeBonus(-castTime));
    }
  }

 private:
  std::vector<StatBonus> m_bonuses;
};

class Lightweight : public CheaperSkills {
 public:
  void OnCreate() override { Improve(mDef->GetCustomDataInt("mpCostBonus"), 0); }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    if (!PassesArmour(effect)) damage *= 2;
  }
};

/// The monster can be hit only while it casts, and takes double damage then. The first hit ends the buff.
class Ultraspeed : public CheaperSkills {
 public:
  void OnCreate() override { Improve(mDef->GetCustomDataInt("mpCostBonus"), mDef->GetCustomDataFloat("castTimeBonus")); }
  bool ProtectsFromSkillEffect(const SkillDef&, const MonsterController* attacker) const override {
    return attacker != mMonster.Get() && mMonster->CurrentStateTag() != StateTags::CAST;
  }
  void OnSkillEffectReceived(const SkillDef&, bool, MonsterController* caster) override {
    if (caster != mMonster.Get() && mMonster->CurrentStateTag() == StateTags::CAST) Stop();
  }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef*, float& damage) override { damage *= 2; }
};

/// When it is cast again, it ends. Its level counts the skills that have worked since it began.
class YellowCandyPrimary : public CheaperSkills {
 public:
  void OnCreate() override { Improve(0, mDef->GetCustomDataFloat("castTimeBonus")); }
  void OnSkillExecuted(const SkillDef&, bool success, const std::vector<MonsterController*>&) override { BuffLevel += success; }
  void OnRefresh() override { Finish(); }
};

/// While a beam is charged, only the skill that charges it can be used. If such a cast has begun, the buff waits for its end.
class EnergyBlastCharge : public LevelBuff {
 public:
  void OnCreate() override {
    LevelBuff::OnCreate();
    for (auto& skill : mMonster->Skills()) m_charges.push_back(skill->SkillDefinition() && Charges(*skill));
  }
  bool CanUseSkill(int skillIndex, int) const override {
    return skillIndex >= 0 && skillIndex < int(m_charges.size()) && m_charges[size_t(skillIndex)];
  }
  bool ShouldExpire() override {
    StateTags state = mMonster->CurrentStateTag();
    SkillControllerBase* skill = mMonster->CurrentSkill();
    bool acts = state == StateTags::CAST || state == StateTags::ATTACK;
    return !acts || !skill || !skill->SkillDefinition() || !Charges(*skill);
  }

 private:
  bool Charges(const SkillControllerBase& skill) const { return skill.SkillDefinition()->buffName == mDef->name; }
  std::vector<bool> m_charges;  // for each slot, whether its skill is the one that charges
};
}  // namespace Buffs

void AddStatBuffs(BuffMakers& makers) {
  makers["SimpleAttributeBuff"] = {NewBuff<Buffs::SimpleAttributeBuff>, "attribute bonusPerLevel"};
  makers["Hugify"] = {NewBuff<Buffs::Hugify>, "damageAddedPercent"};
  makers["SugarOverdose"] = {NewBuff<Buffs::SugarOverdose>, "damageAddedPercent levelOfSleep"};
  makers["LuminaBuff"] = NewBuff<Buffs::LevelBuff>;
  makers["Tailwind"] = {NewBuff<Buffs::Tailwind>, "castSpeedBonusPctg attackSpeedBonusPctg moveSpeedBonusPctg"};
  makers["Exhausted"] = {NewBuff<Buffs::Exhausted>, "speedPenaltyPctg"};
  makers["FuryBuff"] = {NewBuff<Buffs::FuryBuff>, "maxBonusLevel loseControlLevel"};
  makers["Outburst"] = {NewBuff<Buffs::Outburst>, "energyRegenMultiplier"};
  makers["MultiplyEnergy"] = NewBuff<Buffs::MultiplyEnergy>;
  makers["SelfExplosion_Basic"] = NewBuff<Buffs::SelfExplosion>;
  makers["SelfExplosion_Color1"] = NewBuff<Buffs::RedExplosion>;
  makers["SelfExplosion_Color2"] = NewBuff<Buffs::BlueExplosion>;
  makers["SelfExplosion_Color3"] = NewBuff<Buffs::VioletExplosion>;
  makers["Lightweight"] = {NewBuff<Buffs::Lightweight>, "mpCostBonus"};
  makers["Ultraspeed"] = {NewBuff<Buffs::Ultraspeed>, "castTimeBonus mpCostBonus"};
  makers["YellowCandyPrimary"] = {NewBuff<Buffs::YellowCandyPrimary>, "castTimeBonus"};
  makers["EnergyBlastCharge"] = NewBuff<Buffs::EnergyBlastCharge>;
}
