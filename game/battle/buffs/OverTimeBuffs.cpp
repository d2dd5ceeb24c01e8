// Buffs that hurt, heal or drain in steps.
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/Hold.h"
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
namespace {
/// Whether the monster was hurt or interrupted. The skill Whisper doesn't count.
bool Disturbs(const DamageEventData& event) {
  bool isWhisper = event.HasFlag(DamageFlags::FromSkill) && event.skillOrBuffId == KnownSkills::Whisper;
  bool isHit = event.HasFlag(DamageFlags::Damage) && event.amount > 0;
  return !isWhisper && (isHit || event.HasFlag(DamageFlags::Interrupted));
}
}  // namespace

/// Does the definition's damage in each step. If a Fire skill hits the monster, it begins again.
class Burn : public BuffControllerBase {
 public:
  void OnSequentialEffect() override { HurtBearer(); }
  void OnSkillEffectReceived(const SkillDef& skill, bool isAffected, MonsterController*) override {
    if (isAffected && skill.attribute == Attribute::Fire) Restart();
  }
};

/// Divides its total damage among all steps.
class PoisonousPoison : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    int share = ShareOfStep(ToInt(mDef->GetScaledCustomDataFloat("damage", OwnerLevels())));
    if (share > 0) HurtBearer(share);
  }
};

/// Takes a share of the present or the maximum hit points in each step.
template <bool ofMaximum> class SharePoison : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    float hp = float(ofMaximum ? mMonster->MaxHP() : mMonster->CurHP());
    HurtBearer(std::max(1, RoundToInt(hp * mDef->GetCustomDataFloat("hpPercent") * 0.01f)));
  }
};

/// Hurts its monster, and heals the one that cast it. When it is cast again, it ends.
class BlackCandyPrimary : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    HurtBearer(mDef->GetCustomDataInt("damagePerStep"));
    if (mOwnerMonster) mOwnerMonster->Heal(*this, mDef->GetCustomDataFloat("healPerStep"));
  }
  void OnRefresh() override { Finish(); }
};

/// Takes hit points from its monster, and gives them to the one that cast it.
class LeechSeed : public Hold<Changing> {
 public:
  void OnSequentialEffect() override {
    int lost = HurtBearer();
    if (mOwnerMonster && lost > 0) mOwnerMonster->Heal(*this, float(lost));
  }
};

class HealingBubble : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    mMonster->Heal(*this, float(ShareOfStep(ToInt(mDef->GetScaledCustomDataFloat("totalHeal", OwnerLevels())))));
  }
};

class HeliflorBuff : public BuffControllerBase {
 public:
  void OnSequentialEffect() override { mMonster->Heal(*this, mDef->GetCustomDataFloat("healPerStep")); }
};

/// Hurts the enemy in each step, wherever its own monster is.
class Earthquake : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    std::shared_ptr<const SkillDef> quake = FindSkillDef(battle().tables(), "Earthquake");
    int share = ShareOfStep(ToInt(mDef->GetScaledCustomDataFloat("totalDamage", OwnerLevels())));
    if (!enemy || !enemy->IsOnField() || share <= 0) return;
    if (quake && !enemy->Buffs().LetThrough(*quake, mMonster.Get())) return enemy->TellDodged(*this);
    enemy->Hurt(*this, CalculateDamageAfterModifiers(*enemy, share));
  }
};

/// Heals more in each step, until the monster is hurt, interrupted or uses another skill.
class GrazeBuff : public BuffControllerBase {
 public:
  void OnCreate() override {
    m_heal = float(mDef->GetScaledCustomDataInt("firstTickHeal", OwnerLevels()));
    m_growth = mDef->GetScaledCustomDataFloat("increasePercentEachTick", OwnerLevels()) / 100;
  }
  void OnSequentialEffect() override {
    mMonster->Heal(*this, m_heal);
    m_heal += m_heal * m_growth;
  }
  void OnDamageTaken(const DamageEventData& event) override {
    if (Disturbs(event)) Finish();
  }
  void OnMonsterStateChange(StateTags state) override {
    SkillControllerBase* skill = mMonster->CurrentSkill();
    bool isGrazing = skill && skill->SkillDefinition() && skill->SkillDefinition()->name == "Graze";
    if (state == StateTags::CAST && !isGrazing) Finish();
  }

 private:
  float m_heal = 0, m_growth = 0;
};

/// The monster heals by a share of all damage that it does.
class BloodLust : public BuffControllerBase {
 public:
  void OnCreate() override {
    m_share = mDef->GetScaledCustomDataFloat("lifeStealPct", OwnerLevels());
    m_bonus = mMonster->LifeStealPct.AddBonusAbsolute(m_share);
    m_opponent = battle().GetFirstEnemy(*mMonster);
    if (m_opponent && Decides()) m_opponent->EventDamageReceived.Connect(this, &BloodLust::OnOpponentDamaged);
  }
  void OnDestroy() override {
    m_bonus.End();
    if (m_opponent) m_opponent->EventDamageReceived.Disconnect(this);
  }

 private:
  void OnOpponentDamaged(const DamageEventData& event) {
    bool isOwn = event.casterMonsterUID == HashedOwnerMonsterUID() && event.HasFlag(DamageFlags::Damage);
    bool isLeech = event.HasFlag(DamageFlags::FromBuff) && event.skillOrBuffId == BuffDef::GenerateIdFromName("LifeLeechBuff");
    int stolen = RoundToInt(m_share * float(event.amount));
    if (isOwn && !isLeech && stolen > 0) mMonster->Heal(*this, float(stolen));
  }
  float m_share = 0;
  StatBonus m_bonus;
  Ref<MonsterController> m_opponent;
};

/// Takes hit points from the enemy, more with each step, until its own monster is hurt or interrupted.
class LifeLeechBuff : public BuffControllerBase {
 public:
  void OnCreate() override {
    OnRefresh();
    m_opponent = battle().GetFirstEnemy(*mMonster);
    if (!m_opponent) return;
    m_opponent->OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController&) {
      if (state == StateTags::DEAD || state == StateTags::SPAWN) Finish();
    });
  }
  void OnDestroy() override {
    if (m_opponent) m_opponent->OnStateChangedEvent.Disconnect(this);
  }
  /// When it is cast again, the damage begins at its lowest value.
  void OnRefresh() override { m_damage = m_firstDamage = mDef->GetScaledCustomDataInt("damage", OwnerLevels()); }
  void OnSequentialEffect() override {
    if (!m_opponent || !m_opponent->IsOnField() || m_damage <= 0) return;
    int lost = m_opponent->Hurt(*this, CalculateDamageAfterModifiers(*m_opponent, m_damage));
    int heal = RoundToInt((mMonster->LifeStealPct.GetTotalValue() + 1) * float(lost));
    if (heal > 0) mMonster->Heal(*this, float(heal));
    m_damage += CeilToInt(float(m_firstDamage) * mDef->GetCustomDataFloat("increasePercentEachTick"));
  }
  bool OverridesMonsterMovement() const override { return true; }
  void OnMonsterStateChange(StateTags state) override {
    SkillControllerBase* skill = mMonster->CurrentSkill();
    bool leaves = state == StateTags::SPAWN || state == StateTags::CHANGE || state == StateTags::DEAD;
    if (leaves || (state == StateTags::CAST && skill && skill->SkillID() != KnownSkills::LifeLeech)) Finish();
  }
  void OnDamageTaken(const DamageEventData& event) override {
    if (Disturbs(event)) Finish();
  }
  void OnSkillEffectReceived(const SkillDef& skill, bool isAffected, MonsterController* caster) override {
    bool isRude = skill.interruptFlags != InterruptFlags::None || skill.DoesDamage();
    if (isAffected && isRude && caster != mMonster.Get() && skill.id != KnownSkills::Whisper) Finish();
  }

 private:
  Ref<MonsterController> m_opponent;
  int m_firstDamage = 0, m_damage = 0;
};
}  // namespace Buffs

void AddOverTimeBuffs(BuffMakers& makers) {
  makers["Burn"] = {NewBuff<Buffs::Burn>, "damage"};
  makers["PoisonousPoison"] = {NewBuff<Buffs::PoisonousPoison>, "damage"};
  makers["CurHPPercentBasedPoison"] = {NewBuff<Buffs::SharePoison<false>>, "hpPercent"};
  makers["MaxHPPercentBasedPoison"] = {NewBuff<Buffs::SharePoison<true>>, "hpPercent"};
  makers["BlackCandyPrimary"] = {NewBuff<Buffs::BlackCandyPrimary>, "damagePerStep healPerStep"};
  makers["LeechSeed"] = {NewBuff<Buffs::LeechSeed>, "damage"};
  makers["HealingBubble"] = {NewBuff<Buffs::HealingBubble>, "totalHeal"};
  makers["HeliflorBuff"] = {NewBuff<Buffs::HeliflorBuff>, "healPerStep"};
  makers["Earthquake"] = {NewBuff<Buffs::Earthquake>, "totalDamage"};
  makers["GrazeBuff"] = {NewBuff<Buffs::GrazeBuff>, "firstTickHeal increasePercentEachTick"};
  makers["BloodLust"] = {NewBuff<Buffs::BloodLust>, "lifeStealPct"};
  makers["LifeLeechBuff"] = {NewBuff<Buffs::LifeLeechBuff>, "damage increasePercentEachTick"};
}
