#pragma once
#include <utility>

#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillControllerBase.h"
#include "game/battle/skills/copies/BorrowedLook.h"

/// Fills its slot with copies of other skills. It stands behind the four slots itself, and can't be used; while it has nothing to
/// offer, its slot holds a placeholder that can't be used either.
class CopyingSkill : public SkillControllerBase {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override;
  void OnDestroy() override { m_look.Reset(); }
  SkillAvailability CanBeUsed() const override { return SkillAvailability::PREVENTED_BY_SKILL; }

 protected:
  struct Copy {
    int skillId = -1;
    int attributeLevel = 0;          // of the skill's attribute: what the copy's numbers grow with
    std::optional<int> mpCost = {};  // none: the skill's own
    std::optional<float> castTime = {};
    std::optional<MonsterMovementParams> steps = {};
    bool isTurbo = false;
  };
  /// Under this skill's name, and ready. False, and nothing changed, for an unknown skill.
  bool PutCopy(const Copy& copy);
  void PutPlaceholder();
  /// The slot's skill can't be used until something else is put there.
  void DisableSlot() { mMonster->GetSkill(m_skillIndex)->Enabled = false; }
  bool IsSlotCast() const;
  /// A skill is under way: who comes back may have missed its cast.
  static bool IsAtWork(StateTags state) {
    return state == StateTags::CAST || state == StateTags::MOVE || state == StateTags::ATTACK;
  }
  bool IsCharging() const;  // its monster gathers energy for a beam, which nothing may replace

  /// To be asked when its monster is idle again.
  bool IsUsedUp() { return std::exchange(wasCastingThisSkill, false) && !mMonster->IsUndoingCast(); }

  Owned<BorrowedLook> m_look;  // on clients
  bool wasCastingThisSkill = false;

 private:
  void Dress(SkillControllerBase& skill, const Copy& copy) const;
};
