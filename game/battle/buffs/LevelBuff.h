#pragma once
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
/// Grows by a level with each use, up to the definition's most; 0 is no limit.
class LevelBuff : public BuffControllerBase {
 public:
  void OnCreate() override { BuffLevel = 1; }
  void OnRefresh() override {
    if (mDef->maxBufflevel == 0 || BuffLevel < mDef->maxBufflevel) BuffLevel++;
  }
};

/// Loses a level each time that its time is up, and ends with the last one.
class FadingBuff : public LevelBuff {
 public:
  bool ShouldExpire() override {
    if (BuffLevel <= 1) return true;
    BuffLevel--;
    SetLifetime(LifetimeOfLevel());
    mMonster->BuffLevelCustomUpdatedEvent(*this);
    return false;
  }

 protected:
  virtual float LifetimeOfLevel() const { return mDef->lifeTimeInSecs; }
};
}  // namespace Buffs
