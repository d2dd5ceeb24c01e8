#pragma once
#include "engine/base/Owner.h"

class MonsterController;

/// Decides when a monster's turbo skill is ready, on the server and on clients alike. This class never does so. Others derive
/// from it, and StyleFactory makes them. The monster owns it, and makes a new one each time it enters the field.
class StyleController : public Owner {
 public:
  void Initialize(MonsterController& monster);
  /// Called in each frame or step, but does nothing unless `shouldBeUpdated` is set. `monsterSeconds` is the monster's own time.
  void Update(float seconds, float monsterSeconds) {
    if (shouldBeUpdated) OnUpdate(seconds, monsterSeconds);
  }
  bool shouldBeUpdated = true;
  bool IsActivated() const { return isActivated; }
  /// How far the turbo is ready, from 0 to 1.
  virtual float GetProgress() const { return isActivated ? 1 : 0; }

 protected:
  virtual void OnInit() {}
  virtual void OnUpdate(float /*seconds*/, float /*monsterSeconds*/) {}
  // This is also recorded in the monster's statistics, so that it stays while the monster is on the bench.
  void ActivateStyle() { SetActivated(true); }
  void DeactivateStyle() { SetActivated(false); }
  MonsterController& monster() const { return *mMonster; }

 private:
  void SetActivated(bool activated);
  Ref<MonsterController> mMonster;
  bool isActivated = false;
};
