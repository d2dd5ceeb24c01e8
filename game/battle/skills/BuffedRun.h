#pragma once
#include "game/battle/skills/SkillControllerBase.h"

/// An attack with a buff that lasts from the beginning of the run until the monster is idle again.
class BuffedRun : public SkillControllerBase {
 public:
  void MoveOnEnter() override;
  void ProcessBuff(MonsterController&) override {}  // the run has already given the buff
  void OnMonsterStateChanged(StateTags state) override {
    if (state == StateTags::IDLE) EndRun();
  }
  void OnDestroy() override { EndRun(); }

 protected:
  /// Called once for each run, however it ends.
  virtual void EndRun();
  bool IsCurrent() const;  // whether this is the skill that its monster uses now

 private:
  bool m_runs = false;
};
