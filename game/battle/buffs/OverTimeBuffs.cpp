// What hurts, heals or drains in steps.
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/buffs/Hold.h"
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
namespace {
/// A real hit, or something that broke off what the monster did. Some words are too soft for that.
bool Disturbs(const DamageEventData& event) {
  bool isWhisper = event.HasFlag(DamageFlags::FromSkill) && event.skillOrBuffId == KnownSkills::Whisper;
  bool isHit = event.HasFlag(DamageFlags::Damage) && event.amount > 0;
  return !isWhisper && (isHit || event.HasFlag(DamageFlags::Interrupted));
}
}  // namespace

/// The definition's damage with each step. Fire feeds the flames.
class Burn : public BuffControllerBase {
 public:
  void OnSequentialEffect() override { HurtBearer(); }
  void OnSkillEffectReceived(const SkillDef& skill, bool isAffected, MonsterController*) override {
    if (isAffected && skill.attribute == Attribute::Fire) Restart();
  }
};

/// A total, dealt out in steps.
class PoisonousPoison : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    int share = ShareOfStep(ToInt(mDef->GetScaledCustomDataFloat("damage", OwnerLevels())));
    if (share > 0) HurtBearer(share);
  }
};

/// A share of the hit points that the bearer has, or can have.
template <bool ofMaximum> class SharePoison : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    float hp = float(ofMaximum ? mMonster->MaxHP() : mMonster->CurHP());
    HurtBearer(std::max(1, RoundToInt(hp * mDef->GetCustomDataFloat("hpPercent") * 0.01f)));
  }
};

/// Its owner heals; a second candy ends it.
class BlackCandyPrimary : public BuffControllerBase {
 public:
  void OnSequentialEffect() override {
    HurtBearer(mDef->GetCustomDataInt("damagePerStep"));
    if (mOwnerMonster) mOwnerMonster->Heal(*this, mDef->GetCustomDataFloat("healPerStep"));
  }
  void OnRefresh() override { Finish(); }
};

/// Its owner heals by what the bearer loses.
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

/// Shakes the enemy, wherever its owner stands.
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

/// Heals more with every bite, until something disturbs it.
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

/// Its owner heals by a share of all damage that it does.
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

/// Drains the enemy, more with every moment, as long as nothing disturbs the bearer.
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
  /// Another one begins low again.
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
