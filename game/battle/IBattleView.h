#pragma once
// What the rules of a battle ask of the client's view. A server has no view.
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

/// Says where the effects of a skill or buff appear, if that isn't at a monster.
struct FX_CustomData {
  Vec3 CustomPosition{0};
};

/// One appearance of a monster. A monster that copies another one has several. The battle's view owns them.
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

/// Shows and plays the effects of one monster's skills and buffs.
class IFXController {
 public:
  virtual ~IFXController() = default;
  /// Plays the skill's effects for entering CAST, or for leaving ATTACK.
  virtual void PlaySkillFX(const SkillControllerBase& skill, StateTags state) = 0;
  /// Plays the effects for a skill that has worked.
  virtual void PlaySkillSuccessFX(const SkillControllerBase& skill) = 0;
  /// Plays an effect of the monster's current skill, by its name.
  virtual void Skill_PlayCustomFX(const std::string& customFXName) = 0;
  virtual void StopActiveSkillFX() = 0;
  /// Plays an effect of a buff, by its name. With `lasting` it stays until the buff ends.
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
  // These are null until the view has made them.
  virtual Ref<IMonsterView> GetMonsterView(const MonsterController& monster) = 0;
  virtual Ref<IFXController> GetFXController(const MonsterController& monster) = 0;
  virtual Ref<IProjectileView> GetProjectileView(int entityId) = 0;
  /// Makes another appearance for the monster. It is hidden at first.
  virtual Task<Ref<IMonsterView>> CreateMonsterView(MonsterController& monster, MonsterSkinData skin) = 0;
  virtual void ReframeCamera() = 0;
  virtual void RelocateTrainers() = 0;
};
