#include "game/battle/skills/copies/CopyingSkill.h"

#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillFactory.h"

void CopyingSkill::Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) {
  SkillControllerBase::Initialize(monster, skillIndex, std::move(skillDef), isAux);
  if (!Decides()) m_look = Make<BorrowedLook>(*this);
}

bool CopyingSkill::IsSlotCast() const { return mMonster->CurrentSkillIndex() == m_skillIndex; }
bool CopyingSkill::IsCharging() const { return mMonster->Buffs().Find("EnergyBlastCharge"); }

bool CopyingSkill::PutCopy(const Copy& copy) {
  std::shared_ptr<const SkillDef> def = battle().tables().SkillDefs.Share(copy.skillId);
  Owned<SkillControllerBase> owned = def.get() ? CreateSkillController(def->controllerScript) : Owned<SkillControllerBase>();
  if (!owned) return false;
  SkillControllerBase& skill = *owned;
  skill.Initialize(*mMonster, m_skillIndex, def, false);
  if (copy.castTime) skill.SetModifiableCastTime(*copy.castTime);
  Dress(skill, copy);
  skill.OnInitializedEvent.Connect(this, [this, &skill, copy] { Dress(skill, copy); });  // a skill may turn into another one
  mMonster->SetSkill(m_skillIndex, std::move(owned));
  return true;
}

void CopyingSkill::Dress(SkillControllerBase& skill, const Copy& copy) const {
  skill.ForceSetIsTurbo(copy.isTurbo);
  if (copy.mpCost) skill.SetModifiableMpCost(*copy.mpCost);
  skill.mockupMonsterMovementParams = copy.steps;
  skill.mockupAttributeLevels = mMonster->Attributes();
  skill.mockupAttributeLevels[skill.SkillDefinition()->attribute] = ModifiableIntStat(copy.attributeLevel);
  if (!Decides()) skill.display.name = SkillDisplay().Name(mSkillDef.get());
  if (skill.CurrentState() == SkillStates::INACTIVE) skill.GoTo_READY();
}

void CopyingSkill::PutPlaceholder() {
  Owned<SkillControllerBase> placeholder = CreateSkillController(mSkillDef->controllerScript);
  placeholder->Initialize(*mMonster, m_skillIndex, mSkillDef, false);
  mMonster->SetSkill(m_skillIndex, std::move(placeholder));
}
