// Skills that change while their buff lasts.
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillMakers.h"
#include "game/data/LocalizationManager.h"

namespace Skills {
/// A turbo that can be used many times while its buff lasts, even if the monster's style isn't ready any more. It is used up when
/// the buff ends or when the monster leaves.
class LastingTurbo : public SkillControllerBase {
 public:
  bool TurboIsReady() const override {
    return (m_isUsed && mMonster->Buffs().Find(mSkillDef->buffName)) || SkillControllerBase::TurboIsReady();
  }
  bool UsesUpTurbo() const override { return false; }
  bool Execute(const std::vector<MonsterController*>& targets) override {
    m_isUsed = true;
    return SkillControllerBase::Execute(targets);
  }
  void OnSkillExecuted(int skillId, bool success) override {
    if (!Decides() && success && skillId == mSkillDef->id) m_isUsed = true;
  }
  void Serialize(ByteWriter& writer) const override { writer.Write(m_isUsed); }
  void Deserialize(ByteReader& reader) override { reader.Read(m_isUsed); }
  void OnBuffEnded(const BuffControllerBase& buff) override {
    if (IsOwn(buff)) UseUp();
  }
  void OnMonsterStateChanged(StateTags state) override {
    if (state == StateTags::RETREAT) UseUp();
  }

 protected:
  bool IsOwn(const BuffControllerBase& buff) const { return buff.Def()->name == mSkillDef->buffName; }

 private:
  void UseUp() {
    if (std::exchange(m_isUsed, false) && Decides() && SkillControllerBase::UsesUpTurbo()) mMonster->TellTurboUsed();
  }
  bool m_isUsed = false;  // by this monster: the buff may also come from one that has left
};

/// Does a fifth more damage with each use in a row.
class Lumina : public LastingTurbo {
 public:
  bool Execute(const std::vector<MonsterController*>& targets) override {
    const BuffControllerBase* row = mMonster->Buffs().Find(mSkillDef->buffName);
    mCharges = row ? std::min(row->BuffLevel + 1, row->Def()->maxBufflevel) : 1;
    return LastingTurbo::Execute(targets);
  }
  int ModifyDamageRegardingCaster(int damage) override {
    float grown = float(damage);
    for (int i = 1; i < mCharges; i++) grown += grown * 0.2f;
    return CeilToInt(grown);
  }

 private:
  int mCharges = 0;
};

/// Makes its monster furious. While that lasts, the skill has another name, cost and icon: it calms the monster down and heals
/// it.
class Fury : public LastingTurbo {
 public:
  bool Execute(const std::vector<MonsterController*>& targets) override {
    BuffControllerBase* fury = mMonster->Buffs().Find(mSkillDef->buffName);
    if (!fury) return LastingTurbo::Execute(targets);
    fury->Stop();
    mMonster->Buffs().RemoveEnded();  // clients must hear that the buff has ended before they hear that the skill was executed
    mMonster->Heal(*this, mSkillDef->GetScaledCustomDataFloat("healAmount", ScalingLevels()));
    return true;
  }
  void OnSkillExecuted(int skillId, bool success) override {
    LastingTurbo::OnSkillExecuted(skillId, success);
    if (!success || skillId != mSkillDef->id || IsFurious()) return;
    if (Ref<IFXController> effects = Effects()) effects->Skill_PlayCustomFX(mSkillDef->GetCustomDataString("calmDownFX"));
  }
  void OnBuffAdded(const BuffControllerBase& buff) override {
    if (!IsOwn(buff)) return;
    SetModifiableMpCost(mSkillDef->GetScaledCustomDataInt("calmDownMpCost", ScalingLevels()));
    SetModifiableCastTime(float(mSkillDef->GetScaledCustomDataInt("calmDownCastTime", ScalingLevels())));
    mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
    mMonster->OnIconFakedEvent(m_skillIndex, CalmDownIcon());
  }
  void OnBuffEnded(const BuffControllerBase& buff) override {
    LastingTurbo::OnBuffEnded(buff);
    if (!IsOwn(buff)) return;
    SetModifiableMpCost(mSkillDef->mpCost);
    SetModifiableCastTime(mSkillDef->castTime);
    mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
    mMonster->OnIconFakedToSkillEvent(m_skillIndex, mSkillDef->id);
  }
  std::string GetDisplayableName() const override {
    if (!IsFurious()) return LastingTurbo::GetDisplayableName();
    return GetLocalizedValue(mSkillDef->GetCustomDataString("calmDownLocalizedName"));
  }
  int GetDisplayableIconIndex_Cast() const override {
    return IsFurious() ? CalmDownIcon() : LastingTurbo::GetDisplayableIconIndex_Cast();
  }

 private:
  bool IsFurious() const { return mMonster->Buffs().Find(mSkillDef->buffName); }
  int CalmDownIcon() const { return mSkillDef->GetCustomDataInt("calmDownIcon"); }
};

/// Costs nothing while it drains the enemy. It can't be used then if the monster is taunted.
class LifeLeechSkillController : public SkillControllerBase {
 public:
  SkillAvailability CanBeUsed() const override {
    if (mMonster->Buffs().Find(mSkillDef->buffName) && mMonster->Buffs().Find("Taunt"))
      return SkillAvailability::PREVENTED_BY_BUFF;
    return SkillControllerBase::CanBeUsed();
  }
  /// The buff is added only if the enemy can be reached.
  void ProcessBuff(MonsterController& bearer) override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    if (enemy && enemy->IsOnField() && CanAffect(*enemy)) SkillControllerBase::ProcessBuff(bearer);
  }
  void OnBuffAdded(const BuffControllerBase& buff) override { SetCost(buff, 0); }
  void OnBuffEnded(const BuffControllerBase& buff) override { SetCost(buff, mSkillDef->mpCost); }

 private:
  void SetCost(const BuffControllerBase& buff, int cost) {
    if (buff.Def()->name != mSkillDef->buffName) return;
    SetModifiableMpCost(cost);
    mMonster->monsterSkillStatsModifiedEvent(m_skillIndex);
  }
};

/// Each use charges a beam. When the charge's time is up, the skill becomes that beam until the monster has done something else.
class EnergyBlast : public SkillControllerBase {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override {
    SkillControllerBase::Initialize(monster, skillIndex, std::move(skillDef), isAux);
    clampCastTime = false;
  }
  void OnBuffEnded(const BuffControllerBase& buff) override {
    if (IsBeam() || buff.Def()->name != mSkillDef->buffName || CanBeUsed() == SkillAvailability::PREVENTED_BY_BUFF) return;
    mCharges = buff.BuffLevel;
    Become(beam);
  }
  void OnMonsterStateChanged(StateTags state) override {
    bool isOver = state == StateTags::DEAD || (state == StateTags::IDLE && mMonster->PreviousStateTag() != StateTags::INIT);
    if (IsBeam() && isOver && !mMonster->IsUndoingCast()) Become("EnergyBlast");
  }
  void Serialize(ByteWriter& writer) const override { writer.Write(mSkillDef->name, mCharges); }
  void Deserialize(ByteReader& reader) override {
    auto name = reader.Read<std::string>();
    if (name != mSkillDef->name) Become(name);
    reader.Read(mCharges);
  }
  bool DealsDamage() const override { return IsBeam(); }
  /// The beam has its own base damage. Each charge after the first one raises it.
  int ModifyDamageRegardingCaster(int) override {
    float damage = float(mSkillDef->GetScaledCustomDataInt("baseDamage", ScalingLevels()));
    float growth = mSkillDef->GetScaledCustomDataFloat("DamagePerChargePercent", ScalingLevels()) / 100;
    for (int i = 1; i < mCharges; i++) damage += damage * growth;
    return ToInt(damage);
  }

 private:
  static constexpr std::string_view beam = "EnergyBlastBeam";
  bool IsBeam() const { return mSkillDef->name == beam; }
  void Become(std::string_view name) {
    if (std::shared_ptr<const SkillDef> skill = FindSkillDef(battle().tables(), name))
      Initialize(*mMonster, m_skillIndex, skill, false);
  }
  int mCharges = 0;
};
}  // namespace Skills

void AddLastingSkills(SkillMakers& makers) {
  makers["FlameOceanSkill"] = NewSkill<Skills::LastingTurbo>;
  makers["Lumina"] = NewSkill<Skills::Lumina>;
  makers["Fury"] = {NewSkill<Skills::Fury>,
                    "calmDownIcon calmDownMpCost calmDownCastTime healAmount calmDownLocalizedName calmDownFX"};
  makers["LifeLeechSkillController"] = NewSkill<Skills::LifeLeechSkillController>;
  makers["EnergyBlast"] = NewSkill<Skills::EnergyBlast>;
}
