// Skills that copy others, or look like others.
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillMakers.h"
#include "game/battle/skills/copies/Copycat.h"
#include "game/battle/skills/copies/EchoSkill.h"
#include "game/battle/skills/copies/SkillBorrow.h"

namespace Skills {
/// Fills a slot for which there is nothing to copy. It can't be used.
class Placeholder : public SkillControllerBase {
 public:
  SkillAvailability CanBeUsed() const override { return SkillAvailability::PREVENTED_BY_SKILL; }
};

/// Does what the monster's first other skill does, but under its own name. While it is cast, it looks like the second one.
class DeceiveSkill : public SkillControllerBase {
 public:
  using Base = SkillControllerBase;
  bool Execute(const std::vector<MonsterController*>& targets) override {
    SkillControllerBase* real = Real();
    if (!real) return Base::Execute(targets);
    std::vector<MonsterController*> its;
    bool areDecided = GetPossibleTargets(*mMonster, real->SkillDefinition()->targetType, its);
    return real->Execute(areDecided ? its : targets);
  }
  SkillAvailability CanBeUsed() const override;
  void OnSkillExecuted(int skillId, bool success) override {
    Ref<IFXController> effects = Effects();
    if (effects && success && skillId == mSkillDef->id) effects->PlaySkillSuccessFX(*this);
  }

  void Serialize(ByteWriter& writer) const override {
    if (Real()) Real()->Serialize(writer);
  }
  void Deserialize(ByteReader& reader) override {
    if (Real()) Real()->Deserialize(reader);
  }
  void ReceiveMessage(ByteReader& reader) override {
    if (Real()) Real()->ReceiveMessage(reader);
  }

  int ModifiableMpCost() const override { return Real() ? Real()->ModifiableMpCost() : Base::ModifiableMpCost(); }
  float ModifiableCastTime() const override { return Real() ? Real()->ModifiableCastTime() : Base::ModifiableCastTime(); }
  float AttackTime() const override { return Real() ? Real()->AttackTime() : Base::AttackTime(); }
  MovementType GetMovementType() const override { return Real() ? Real()->GetMovementType() : Base::GetMovementType(); }
  MovementParams GetMovementParams() const override { return Real() ? Real()->GetMovementParams() : Base::GetMovementParams(); }
  bool MovementIsTrackeable() const override { return !Real() || Real()->MovementIsTrackeable(); }
  bool OverridesMonsterMovement() const override { return Real() && Real()->OverridesMonsterMovement(); }
  bool HasArrived() const override { return Real() && Real()->HasArrived(); }
  float MoveTimeLimit() const override { return Real() ? Real()->MoveTimeLimit() : Base::MoveTimeLimit(); }
  void MoveOnEnter() override {
    if (Real()) Real()->MoveOnEnter();
  }
  void MoveOnUpdate(float seconds) override {
    if (Real()) Real()->MoveOnUpdate(seconds);
  }
  void MoveOnExit() override {
    if (Real()) Real()->MoveOnExit();
  }

  int SkillID() const override { return Shown() ? Shown()->SkillID() : Base::SkillID(); }
  bool StandsFor(int slot) const override { return Real() && Real()->SkillIndex() == slot; }
  bool GetSkillCastIsTurbo() const override { return !IsCast() && Base::GetSkillCastIsTurbo(); }
  std::string GetDisplayableName() const override {
    return IsCast() && Shown() ? Shown()->GetDisplayableName() : Base::GetDisplayableName();
  }
  std::string GetFxName() const override {
    bool isSeen = IsCast() || mMonster->CurrentStateTag() == StateTags::ATTACK;
    return isSeen && Shown() ? Shown()->GetFxName() : Base::GetFxName();
  }
  int GetDisplayableIconIndex_Cast() const override {
    return Shown() ? Shown()->GetDisplayableIconIndex_Cast() : Base::GetDisplayableIconIndex_Cast();
  }
  int GetDisplayableIconIndex_Button() const override {
    return Real() ? Real()->GetDisplayableIconIndex_Button() : Base::GetDisplayableIconIndex_Button();
  }
  int GetDisplayableMpCost() const override { return Shown() ? Shown()->GetDisplayableMpCost() : Base::GetDisplayableMpCost(); }

 private:
  bool IsCast() const { return mMonster->CurrentStateTag() == StateTags::CAST; }
  /// The monster's first skill that doesn't deceive, or with 1 the second one. Null if there is none. Turbos don't count:
  /// whoever copies what is seen would get them for little energy.
  SkillControllerBase* Other(int number) const {
    for (int slot = 0; slot < 3; slot++) {
      SkillControllerBase* skill = mMonster->GetSkill(slot);
      bool counts = skill && skill->SkillDefinition() && !dynamic_cast<DeceiveSkill*>(skill);
      if (counts && number-- == 0) return skill;
    }
    return nullptr;
  }
  SkillControllerBase* Real() const { return Other(0); }
  SkillControllerBase* Shown() const { return Other(IsCast() ? 1 : 0); }
};

SkillAvailability DeceiveSkill::CanBeUsed() const {
  if (!mSkillDef) return SkillAvailability::NULL_SKILL;
  for (auto& buff : mMonster->Buffs().All())
    if (!buff->CanUseSkill(m_skillIndex, 0)) return SkillAvailability::PREVENTED_BY_BUFF;
  if (mMonster->CurrentStateTag() != StateTags::IDLE || CurrentState() == SkillStates::CASTING)
    return SkillAvailability::MONSTER_NOT_IDLE;
  if (mMonster->CurMP() < float(ModifiableMpCost())) return SkillAvailability::NOT_ENOUGH_MP;
  return Real() ? Real()->CanBeUsed() : SkillAvailability::AVAILABLE;
}
}  // namespace Skills

void AddCopyingSkills(SkillMakers& makers) {
  makers["EmptyCopycat"] = makers["EmptyEchoSkill"] = makers["EmptySkillBorrow"] = NewSkill<Skills::Placeholder>;
  makers["Copycat"] = NewSkill<Copycat>;
  makers["EchoSkill"] = {
      NewSkill<EchoSkill>,
      "canBeUsedWithPreviousMonsterLastSkill canBeUsedMultipleTimesPerMove canBeAppliedToTurbos castTimePctgReduction"};
  makers["SkillBorrow"] = NewSkill<SkillBorrow>;
  makers["DeceiveSkill"] = NewSkill<Skills::DeceiveSkill>;
}
