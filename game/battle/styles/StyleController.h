#pragma once
#include "engine/base/Owner.h"

class MonsterController;

/// How a monster likes to fight. It decides when the monster's turbo skill is ready, on both sides alike. This is the plain kind,
/// which never is; others are made by StyleFactory. Its monster owns it and makes a new one whenever it enters the field.
class StyleController : public Owner {
 public:
  void Initialize(MonsterController& monster);
  /// Once a frame or tick, while it asks for it. The second time is the monster's own.
  void Update(float seconds, float monsterSeconds) {
    if (shouldBeUpdated) OnUpdate(seconds, monsterSeconds);
  }
  bool shouldBeUpdated = true;
  bool IsActivated() const { return isActivated; }
  /// From 0 to 1: fully on, and the turbo is ready.
  virtual float GetProgress() const { return isActivated ? 1 : 0; }

 protected:
  virtual void OnInit() {}
  virtual void OnUpdate(float /*seconds*/, float /*monsterSeconds*/) {}
  // Also written into the monster's statistics, which it keeps on the bench.
  void ActivateStyle() { SetActivated(true); }
  void DeactivateStyle() { SetActivated(false); }
  MonsterController& monster() const { return *mMonster; }

 private:
  void SetActivated(bool activated);
  Ref<MonsterController> mMonster;
  bool isActivated = false;
};
