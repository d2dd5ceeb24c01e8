#pragma once
// Small things that templates put on objects of the scene.
#include <functional>

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Object.h"

/// Switches its object off a while after it was switched on, in the pace of the object's clip player.
class SelfDisable : public Component {
 public:
  float timeOut = 1;                        // seconds
  std::function<void()> OnDisableDelegate;  // called once, when it is switched off

 protected:
  void OnEnable() override;
  void OnUpdate(float seconds) override;
  void OnDisable() override;

 private:
  float m_timeToDisable = 0;
  Ref<ClipPlayer> m_animation;
  COMPONENT(SelfDisable, Component, FIELDS(timeOut))
};

/// Plays the object's own clip from its start each time the object appears.
class PlayAnimOnEnable : public Component {
 protected:
  void OnEnable() override;
  COMPONENT(PlayAnimOnEnable, Component)
};

/// The shadow of something that flies stays on the ground.
class OrbShadowFX : public Component {
 protected:
  void OnLateUpdate(float seconds) override;
  COMPONENT(OrbShadowFX, Component)
};

/// The same, lying flat whatever its parent does, and in the parent's line.
class SuperOrbShadowFX : public Component {
 protected:
  void OnLateUpdate(float seconds) override;
  COMPONENT(SuperOrbShadowFX, Component)
};

/// Stays at the height at which it started.
class MonsterShadowFX : public Component {
 protected:
  void OnStart() override;
  void OnLateUpdate(float seconds) override;

 private:
  float m_initialY = 0;
  COMPONENT(MonsterShadowFX, Component)
};

/// The newcomer stays: older objects with its name and its tag go.
class EnsureSingleInstance : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(EnsureSingleInstance, Component)
};

/// Keeps the screen from being wider than the game can draw quickly.
class ScreenInitializer : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(ScreenInitializer, Component)
};

/// Moves its renderer's picture sideways, as for flowing water.
class AnimateUV : public Component {
 protected:
  void OnUpdate(float seconds) override;

 private:
  float scrollSpeed = 0.5f;  // widths a second
  COMPONENT(AnimateUV, Component, FIELDS(scrollSpeed))
};

/// Old particles don't show again with their object.
class AutoCleanParticles : public Component {
 public:
  static constexpr int order = -1;  // before the particles begin

 protected:
  void OnEnable() override;
  void OnDisable() override { OnEnable(); }
  COMPONENT(AutoCleanParticles, Component)
};

/// Lets the shaders' time begin with the scene.
class ShaderTimeSetter : public Component {
 protected:
  void OnUpdate(float seconds) override;
  COMPONENT(ShaderTimeSetter, Component)
};

/// Plays a clip that the object needn't know yet; gives it a player if it has none.
void CustomPlayAnimation(Object& object, const Asset<Clip>& clip, AtEnd atEnd);
/// Stops and forgets that clip again; the player goes with its last one.
void StopLoopAnimation(Object& object, const Asset<Clip>& clip);
