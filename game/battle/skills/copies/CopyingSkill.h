#pragma once
#include <utility>

#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/SkillControllerBase.h"
#include "game/battle/skills/copies/BorrowedLook.h"

/// Puts copies of other skills into its slot. It is an auxiliary skill behind the four slots, and can't be used itself. While
/// there is nothing to copy, the slot holds a placeholder.
class CopyingSkill : public SkillControllerBase {
 public:
  void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux) override;
  void OnDestroy() override { m_look.Reset(); }
  SkillAvailability CanBeUsed() const override { return SkillAvailability::PREVENTED_BY_SKILL; }

 protected:
  struct Copy {
    int skillId = -1;
    int attributeLevel = 0;          // the level of the skill's attribute, with which its numbers grow
    std::optional<int> mpCost = {};  // empty for the skill's own cost
    std::optional<float> castTime = {};
    std::optional<MonsterMovementParams> steps = {};
    bool isTurbo = false;
  };
  /// Puts a copy into the slot. It has the name of this skill, and can be used at once. False if the skill is unknown: then
  /// nothing changes.
  bool PutCopy(const Copy& copy);
  void PutPlaceholder();
  /// Disables the skill in the slot, until another one is put there.
  void DisableSlot() { mMonster->GetSkill(m_skillIndex)->Enabled = false; }
  bool IsSlotCast() const;
  /// Whether the monster uses a skill now. A client that comes back may have missed the cast, so the later states count, too.
  static bool IsAtWork(StateTags state) {
    return state == StateTags::CAST || state == StateTags::MOVE || state == StateTags::ATTACK;
  }
  bool IsCharging() const;  // whether its monster charges a beam; then the slot must not change

  /// Whether the slot's skill has been used. Only to be asked when the monster is idle again, as the answer is given once.
  bool IsUsedUp() { return std::exchange(wasCastingThisSkill, false) && !mMonster->IsUndoingCast(); }

  Owned<BorrowedLook> m_look;  // only on clients
  bool wasCastingThisSkill = false;

 private:
  void Dress(SkillControllerBase& skill, const Copy& copy) const;
};
