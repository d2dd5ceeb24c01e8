#pragma once
#include "game/battle/skills/SkillControllerBase.h"

/// An attack whose buff is with its monster from the moment it sets off until it is idle again.
class BuffedRun : public SkillControllerBase {
 public:
  void MoveOnEnter() override;
  void ProcessBuff(MonsterController&) override {}  // it has it already
  void OnMonsterStateChanged(StateTags state) override {
    if (state == StateTags::IDLE) EndRun();
  }
  void OnDestroy() override { EndRun(); }

 protected:
  /// Once for each run, whatever ends it.
  virtual void EndRun();
  bool IsCurrent() const;  // rather than another skill of its monster

 private:
  bool m_runs = false;
};
