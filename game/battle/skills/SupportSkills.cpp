// Skills that help their own monster or its team.
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillMakers.h"

namespace Skills {
/// Removes all debuffs that can be removed.
class RemoveDebuff : public SkillControllerBase {
 public:
  void OnTargetStruck(MonsterController& target) override {
    auto& buffs = target.Buffs().All();
    for (size_t i = 0; i < buffs.size(); i++)
      if (buffs[i]->Def()->isDebuff && buffs[i]->Def()->removableWithSkill) buffs[i]->Stop();
  }
};

/// Removes the latest debuff.
class RemoveBuff : public SkillControllerBase {
 public:
  void OnTargetStruck(MonsterController& target) override {
    auto& buffs = target.Buffs().All();
    for (size_t i = buffs.size(); i-- > 0;)
      if (buffs[i]->Def()->isDebuff && !buffs[i]->ShouldBeDestroyed()) return buffs[i]->Stop();
  }
};

/// Gives hit points to the next monster of the team, but not more than that has lost.
class Sacrifice : public SkillControllerBase {
 public:
  bool Execute(const std::vector<MonsterController*>&) override {
    Player& player = *mMonster->OwnerPlayer();
    int slot = player.GetFirstMonsterAliveInBench();
    if (slot < 0) return false;
    MonsterDataInBattle& mate = *player.MonsterTeam().GetMonster(slot);
    float share = mSkillDef->GetCustomDataFloat("hpSharePercent") * 0.01f;
    int given = std::min(RoundToInt(share * float(mMonster->CurHP())), mate.maxHP - mate.curHP);
    if (given <= 0) return false;
    mate.curHP += mMonster->Hurt(*this, given);
    player.TellBench(slot);
    return true;
  }
};

/// Both monsters exchange their shares of hit points.
class SoulSwitch : public SkillControllerBase {
 public:
  void OnTargetStruck(MonsterController& target) override {
    float own = mMonster->HPShare(), theirs = target.HPShare();
    mMonster->SetHP(std::max(1, RoundToInt(theirs * float(mMonster->MaxHP()))));
    target.SetHP(std::max(1, RoundToInt(own * float(target.MaxHP()))));
  }
};

class KiRegen : public SkillControllerBase {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override {
    SkillControllerBase::Initialize(monster, skillIndex, std::move(skillDef), isAux);
    m_faster = AddRelativeCastTimeBonus(-mSkillDef->GetScaledCustomDataFloat("castTimeReduction", ScalingLevels()) / 100);
  }
  void OnTargetStruck(MonsterController& target) override { target.GainEnergy(*this, mSkillDef->GetCustomDataFloat("energy")); }

 private:
  StatBonus m_faster;
};

/// Fills the monster's energy.
class SuperKiRegen : public SkillControllerBase {
 public:
  void OnTargetStruck(MonsterController& target) override { target.GainEnergy(*this, float(target.MaxMP()) - target.CurMP()); }
};
}  // namespace Skills

void AddSupportSkills(SkillMakers& makers) {
  makers["RemoveDebuff"] = NewSkill<Skills::RemoveDebuff>;
  makers["RemoveBuff"] = NewSkill<Skills::RemoveBuff>;
  makers["Sacrifice"] = {NewSkill<Skills::Sacrifice>, "hpSharePercent"};
  makers["SoulSwitch"] = NewSkill<Skills::SoulSwitch>;
  makers["KiRegen"] = {NewSkill<Skills::KiRegen>, "castTimeReduction energy"};
  makers["SuperKiRegen"] = NewSkill<Skills::SuperKiRegen>;
}
