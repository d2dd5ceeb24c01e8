#pragma once
// What a battle's rules ask of whoever shows it. On a server nobody does.
#include <optional>
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Signal.h"
#include "engine/base/Task.h"
#include "game/battle/monster/StateTags.h"

class IBattleEffector;
class MonsterController;
class SkillControllerBase;
struct Colour;
struct MonsterSkinData;

/// A place of its own for the effects of a skill or buff.
struct FX_CustomData {
  Vec3 CustomPosition{0};
};

/// One look of a monster. The battle's view owns it.
class IMonsterView {
 public:
  virtual ~IMonsterView() = default;
  virtual void AddColorTint(Colour tint) = 0;
  virtual void HideSprite() = 0;
  virtual void ChangeToMainSprite() = 0;
  virtual float GetAnimationSpeed() const = 0;
  virtual void SetAnimationSpeed(float speed) = 0;
  virtual void PlayAnimation(const std::string& name) = 0;
  virtual void Destroy() = 0;
  Signal<bool> MonsterViewSetActiveEvent;
  Signal<const std::string&> PlayedAnimationEvent;
};

/// What is seen and heard of one monster's skills and buffs.
class IFXController {
 public:
  virtual ~IFXController() = default;
  /// What belongs to entering CAST, or to leaving the attack (ATTACK).
  virtual void PlaySkillFX(const SkillControllerBase& skill, StateTags state) = 0;
  /// What belongs to a success of that skill.
  virtual void PlaySkillSuccessFX(const SkillControllerBase& skill) = 0;
  /// An effect by its name, of the monster's current skill.
  virtual void Skill_PlayCustomFX(const std::string& customFXName) = 0;
  virtual void StopActiveSkillFX() = 0;
  /// An effect by its name, of one buff. `lasting` stays until the buff ends.
  virtual void Buff_PlayCustomFX(const std::string& customFXName, const IBattleEffector& buff, bool lasting = false) = 0;
};

class IProjectileView {
 public:
  virtual ~IProjectileView() = default;
  virtual void PlayImpactEffect(Vec3 position) = 0;
  virtual void PlayCustomEvent(const std::string& eventName) = 0;
};

/// Shows one battle on a client.
class IBattleView {
 public:
  virtual ~IBattleView() = default;
  // None before they are there.
  virtual Ref<IMonsterView> GetMonsterView(const MonsterController& monster) = 0;
  virtual Ref<IFXController> GetFXController(const MonsterController& monster) = 0;
  virtual Ref<IProjectileView> GetProjectileView(int entityId) = 0;
  /// Another look for that monster; hidden at first.
  virtual Task<Ref<IMonsterView>> CreateMonsterView(MonsterController& monster, MonsterSkinData skin) = 0;
  virtual void ReframeCamera() = 0;
  virtual void RelocateTrainers() = 0;
};
