#include "game/battle/skills/copies/EchoSkill.h"

#include "engine/base/Find.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

void EchoSkill::OnMonsterStateChanged(StateTags state) {
  const std::optional<SkillRecord>& last = mMonster->LastSkillCasted();
  if (state == StateTags::SPAWN && last && last->monsterUID != HashedOwnerMonsterUID() &&
      Allows("canBeUsedWithPreviousMonsterLastSkill"))
    Hear(*last);
  wasCastingThisSkill |= IsAtWork(state) && IsSlotCast();
  bool isSlotNeeded = IsSlotCast() || (mMonster->CurrentSkill() && mMonster->CurrentSkill()->StandsFor(m_skillIndex));
  if (state == StateTags::CAST && IsSlotCast()) {
    if (Ref<IFXController> effects = Effects()) effects->PlaySkillFX(*this, StateTags::CAST);
  } else if (mMonster->PreviousStateTag() == StateTags::CAST && !isSlotNeeded && last && !mMonster->IsUndoingCast()) {
    Hear(*last);  // only now that the cast is over, as the server may refuse what a client begins
  }
  if (state != StateTags::IDLE || !IsUsedUp()) return;
  PutPlaceholder();
  m_present = {};
}

void EchoSkill::Deserialize(ByteReader& reader) {
  Repeat(reader.Read<Echo>());
  if (reader.left() > 0) reader.Read(m_echoed);
}

void EchoSkill::Hear(const SkillRecord& record) {
  Heard heard{record.monsterUID, record.skillID};
  if (std::ranges::count(m_echoed, heard) > 0 && Forbids("canBeUsedMultipleTimesPerMove")) return;
  const SkillDef* skill = battle().tables().SkillDefs[record.skillID];
  if (!skill || (skill->isTurbo && Forbids("canBeAppliedToTurbos"))) return;
  m_echoed.push_back(heard);
  float share = 1 - float(mSkillDef->GetScaledCustomDataInt("castTimePctgReduction", ScalingLevels())) / 100;
  Repeat({record.skillID, record.mpCost, std::max(share * record.castTime, 0.0f), record.monsterMovementParams});
}

void EchoSkill::Repeat(const Echo& echo) {
  int baseLevel = ValueOr(mMonster->Attributes(), mSkillDef->attribute).baseValue;
  if (PutCopy({echo.skillId, baseLevel, mSkillDef->mpCost, echo.castTime})) m_present = echo;
}
