// Attacks that do something special, besides their definition's damage.
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillMakers.h"

namespace Skills {
/// Does double damage while its own monster is almost beaten.
class FuriousFlame : public SkillControllerBase {
 public:
  int ModifyDamageRegardingCaster(int damage) override { return mMonster->HPShare() < 0.25f ? 2 * damage : damage; }
};

/// Does double damage to a monster that is almost beaten.
class FinishHim : public SkillControllerBase {
 public:
  int ModifyDamageRegardingTarget(MonsterController& target, int damage) override {
    return target.HPShare() < 0.3f ? 2 * damage : damage;
  }
};

/// Knocks out at once a monster that has only a small share of its hit points left.
class CookieBeam : public SkillControllerBase {
 public:
  int ModifyDamageRegardingTarget(MonsterController& target, int damage) override {
    float share = mSkillDef->GetScaledCustomDataFloat("hpKillPercent", ScalingLevels()) * 0.01f;
    return share * float(target.MaxHP()) > float(target.CurHP()) ? 9999 : damage;
  }
};

class SelfDestruct : public SkillControllerBase {
 public:
  bool Execute(const std::vector<MonsterController*>& targets) override {
    bool success = SkillControllerBase::Execute(targets);
    mMonster->SetHP(0);
    return success;
  }
};

class EnergyRemoval : public SkillControllerBase {
 public:
  void OnTargetStruck(MonsterController& target) override {
    target.GainEnergy(*this, -mSkillDef->GetScaledCustomDataFloat("energy", ScalingLevels()));
  }
};

/// Its effect appears at the enemy, and not on the way there.
class PsiSkill : public SkillControllerBase {
 public:
  void OnSkillExecuted(int skillId, bool success) override {
    Ref<IFXController> effects = Effects();
    if (!effects || !success || skillId != mSkillDef->id) return;
    effects->Skill_PlayCustomFX("PsiImpact");
    effects->Skill_PlayCustomFX("PsiEnemyOutlines");
  }
};

/// What clients shall show. So far there is only 0.
struct ScareNetMessage {
  int action = 0;
  DESCRIBE(ScareNetMessage, Nothing, FIELDS(action))
};

/// The enemy runs away, and the next monster of its team comes.
class ScareSkill : public SkillControllerBase {
 public:
  void ReceiveMessage(ByteReader& reader) override {
    bool isScared = reader.Read<ScareNetMessage>().action == 0;
    if (Ref<IFXController> effects = Effects(); effects && isScared) effects->Skill_PlayCustomFX("ScareTarget");
  }
  void OnTargetStruck(MonsterController& target) override {
    SendMessage(ScareNetMessage());
    target.OwnerPlayer()->ForceChange();
  }
};

/// Waits for the next skill that hurts its monster, and then strikes back once.
class Trap : public SkillControllerBase {
 public:
  bool Execute(const std::vector<MonsterController*>&) override { return m_isSet = true; }
  void OnDamageTaken(const DamageEventData& event) override {
    if (!LiesInWait() || event.amount == 0 || !event.HasFlag(DamageFlags::FromSkill)) return;
    MonsterController* enemy = battle().GetFirstEnemy(*mMonster);
    if (!enemy || event.casterMonsterUID != enemy->Data().HashedMonsterUID()) return;
    m_isSet = false;
    enemy->Hurt(*this, CalculateDamageAfterModifiers(*enemy));
  }
  /// A trap counts only for the monster that has set it.
  bool LiesInWait() const override { return m_isSet && HashedOwnerMonsterUID() == mMonster->Data().HashedMonsterUID(); }

 private:
  bool m_isSet = false;
};

/// Shoots several leaves, one behind the other.
class LeafCutter : public SkillControllerBase {
 public:
  void ShootAt(MonsterController& target) override {
    float step = mSkillDef->GetScaledCustomDataFloat("projectileStep", ScalingLevels());
    for (int i = 0; i < 4; i++) Shoot(target, 0, -step * float(i) * mMonster->Forward());
  }
};

/// Shoots three times, in slightly different directions.
class TridentSkill : public SkillControllerBase {
 public:
  void ShootAt(MonsterController& target) override {
    Shoot(target);
    Shoot(target, mSkillDef->GetCustomDataFloat("rotationProjectile1"));
    Shoot(target, -mSkillDef->GetCustomDataFloat("rotationProjectile2"));
  }
};

/// It gives no buff. The definition's buff is only a name, by which other buffs can protect from this skill.
class PlanetSkill : public SkillControllerBase {
 public:
  bool CanAffect(const MonsterController& target) const override {
    const BuffDef* planet = battle().tables().BuffDefs[mSkillDef->buffDebuff()];
    return SkillControllerBase::CanAffect(target) && (!planet || target.Buffs().LetThrough(*planet, mMonster.Get()));
  }
  void ProcessBuff(MonsterController&) override {}
};

/// Plants a seed that hurts when it opens. The damage is calculated now.
class SeedPlantSkill : public SkillControllerBase {
 public:
  bool DealsDamage() const override { return false; }
  void ProcessBuff(MonsterController& bearer) override {
    bearer.Buffs().Add(*this, mSkillDef->buffDebuff(), CalculateDamageAfterCasterModifiers());
  }
};

/// Which buff the monster gets depends on its colour.
class Explode : public SkillControllerBase {
 public:
  void ProcessBuff(MonsterController& bearer) override {
    std::string buff = mSkillDef->buffName;
    for (char colour : {'1', '2', '3'})
      if (bearer.Buffs().Find(std::string("ColorChange") + colour)) buff = std::string("SelfExplosion_Color") + colour;
    auto level = ScalingLevels().find(mSkillDef->attribute);
    bearer.Buffs().Add(*this, BuffDef::GenerateIdFromName(buff),
                       level == ScalingLevels().end() ? 0 : level->second.GetTotalValue());
  }
};
}  // namespace Skills

void AddAttackSkills(SkillMakers& makers) {
  makers["FuriousFlame"] = NewSkill<Skills::FuriousFlame>;
  makers["FinishHim"] = NewSkill<Skills::FinishHim>;
  makers["CookieBeam"] = {NewSkill<Skills::CookieBeam>, "hpKillPercent"};
  makers["SelfDestruct"] = NewSkill<Skills::SelfDestruct>;
  makers["EnergyRemoval"] = {NewSkill<Skills::EnergyRemoval>, "energy"};
  makers["PsiSkill"] = NewSkill<Skills::PsiSkill>;
  makers["ScareSkill"] = NewSkill<Skills::ScareSkill>;
  makers["Trap"] = NewSkill<Skills::Trap>;
  makers["LeafCutter"] = {NewSkill<Skills::LeafCutter>, "projectileStep"};
  makers["TridentSkill"] = {NewSkill<Skills::TridentSkill>, "rotationProjectile1 rotationProjectile2"};
  makers["PlanetSkill"] = NewSkill<Skills::PlanetSkill>;
  makers["SeedPlantSkill"] = NewSkill<Skills::SeedPlantSkill>;
  makers["Explode"] = NewSkill<Skills::Explode>;
}
