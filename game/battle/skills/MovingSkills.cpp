// Skills that move their monster in a special way.
#include "engine/base/Log.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/BuffedRun.h"
#include "game/battle/skills/SkillMakers.h"
#include "game/battle/skills/StampedeSkill.h"

void BuffedRun::MoveOnEnter() {
  m_runs = true;
  if (Decides()) SkillControllerBase::ProcessBuff(*mMonster);
}

void BuffedRun::EndRun() {
  if (std::exchange(m_runs, false) && Decides()) mMonster->Buffs().Remove(mSkillDef->buffDebuff());
}

bool BuffedRun::IsCurrent() const { return mMonster->CurrentSkill() == this; }

namespace Skills {
/// Runs straight to the enemy's home, even if the enemy is somewhere else.
class PawSkill : public SkillControllerBase {
 public:
  bool OverridesMonsterMovement() const override { return mMonster->CurrentStateTag() == StateTags::MOVE; }
  void MoveOnUpdate(float seconds) override {
    MonsterController* target = mMonster->Target();
    Vec3 forward = mMonster->Forward(), place = mMonster->Body().Position();
    if (!target || HasArrived() || glm::dot(forward, target->Body().HomeEntity().position - place) < 0) return;
    mMonster->Body().SetPosition(place + forward * mSkillDef->GetCustomDataFloat("moveSpeed") * seconds);
  }
  bool HasArrived() const override {
    return mMonster->Target() && mMonster->Body().HasReached(mMonster->Target()->Body().HomeEntity());
  }
};

/// Rises into the air, where nothing can hit the monster, and strikes from there.
class Fly : public BuffedRun {
 public:
  void OnMonsterStateChanged(StateTags state) override {
    BuffedRun::OnMonsterStateChanged(state);
    if (state != StateTags::ATTACK || !IsCurrent()) return;
    m_isInTheAir = true;
    mMonster->Body().PushDisableCollision();
  }
  bool MovementIsTrackeable() const override { return mMonster->CurrentStateTag() != StateTags::ATTACK; }

 protected:
  void EndRun() override {
    BuffedRun::EndRun();
    if (std::exchange(m_isInTheAir, false)) mMonster->Body().PopDisableCollision();
  }

 private:
  bool m_isInTheAir = false;
};

class NinjaDash : public BuffedRun {
 public:
  bool MovementIsTrackeable() const override { return mMonster->CurrentStateTag() != StateTags::ATTACK; }
};

/// Runs below the ground, and comes out at the enemy.
class DigSkill : public BuffedRun {
 public:
  void OnMonsterStateChanged(StateTags state) override {
    BuffedRun::OnMonsterStateChanged(state);
    if (state != StateTags::ATTACK || !IsCurrent()) return;
    EndRun();
    if (Decides()) mMonster->Buffs().Add(*this, BuffDef::GenerateIdFromName("DigJump"));
  }
  bool MovementIsTrackeable() const override { return mMonster->CurrentStateTag() != StateTags::MOVE; }
};

struct CustomTargetNetMessage {
  int customTargetEntityId = 0;
  DESCRIBE(CustomTargetNetMessage, Nothing, FIELDS(customTargetEntityId))
};

/// Runs to an entity that the server names. If it names none, the monster runs to its target.
class CustomTargetSkill : public SkillControllerBase {
 public:
  void ReceiveMessage(ByteReader& reader) override {
    int id = reader.Read<CustomTargetNetMessage>().customTargetEntityId;
    if (!customTarget) customTarget = battle().entities.GetById(id);
  }
  void OnMonsterStateChanged(StateTags state) override {
    if (state == StateTags::ATTACK || state == StateTags::IDLE) customTarget = nullptr;
  }
  BattleEntity* GetCustomTarget(MonsterController*) override { return customTarget.Get(); }
  bool MovementIsTrackeable() const override { return false; }

 private:
  Ref<BattleEntity> customTarget;
};

/// Throws itself at the enemy. Each race has its own movement for this.
class TackleSkill : public CustomTargetSkill {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override {
    CustomTargetSkill::Initialize(monster, skillIndex, std::move(skillDef), isAux);
    std::map<std::string, CurveParamsPerMonster> curves;
    Findings wrong = ReadJson(mSkillDef->custom["curveParamsPerMonster"], curves);
    auto curve = curves.find(monster.Data().monsterRaceID);
    if (curve == curves.end()) curve = curves.find("default");
    m_movement = mSkillDef->movementParams;
    if (!wrong.Empty() || curve == curves.end())
      return LogError("Skill {} has no curve for race {}", mSkillDef->name, monster.Data().monsterRaceID);
    m_movement.curveName = curve->second.curveName;
    m_movement.flightTime = curve->second.flightTime;
    m_movement.curveMaxHeight = curve->second.curveMaxHeight;
  }
  MovementParams GetMovementParams() const override { return m_movement; }

 private:
  MovementParams m_movement;
};
}  // namespace Skills

void AddMovingSkills(SkillMakers& makers) {
  makers["PawSkill"] = {NewSkill<Skills::PawSkill>, "moveSpeed"};
  makers["Fly"] = NewSkill<Skills::Fly>;
  makers["NinjaDash"] = NewSkill<Skills::NinjaDash>;
  makers["DigSkill"] = NewSkill<Skills::DigSkill>;
  makers["AcrobaticKick"] = NewSkill<Skills::CustomTargetSkill>;
  makers["TackleSkill"] = {NewSkill<Skills::TackleSkill>, "curveParamsPerMonster"};
  makers["StampedeSkill"] = {NewSkill<StampedeSkill>, "numWaves rammingTime waitingShotTime returningTime"};
}
