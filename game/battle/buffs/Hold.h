#pragma once
#include "game/battle/buffs/BuffControllerBase.h"

namespace Buffs {
enum Acts { Moving = 1, UsingSkills = 2, Changing = 4, Everything = 7 };

/// Forbids the monster to begin certain things. What it has already begun goes on.
template <int forbidden> class Hold : public BuffControllerBase {
 public:
  bool CanMove() const override { return !(forbidden & Moving); }
  bool CanUseSkill(int, int) const override { return !(forbidden & UsingSkills); }
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return !(forbidden & Changing); }
};
}  // namespace Buffs
