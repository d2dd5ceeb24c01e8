#pragma once
// Small components for objects of a scene.
#include <functional>

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Object.h"

/// Switches its object off some time after it was switched on. The speed of the object's clip player counts for this time, too.
class SelfDisable : public Component {
 public:
  float timeOut = 1;                        // in seconds
  std::function<void()> OnDisableDelegate;  // is called once, when the object is switched off

 protected:
  void OnEnable() override;
  void OnUpdate(float seconds) override;
  void OnDisable() override;

 private:
  float m_timeToDisable = 0;
  Ref<ClipPlayer> m_animation;
  COMPONENT(SelfDisable, Component, FIELDS(timeOut))
};

/// Plays the object's default clip whenever the object is switched on.
class PlayAnimOnEnable : public Component {
 protected:
  void OnEnable() override;
  COMPONENT(PlayAnimOnEnable, Component)
};

/// Keeps the shadow of a flying object on the ground.
class OrbShadowFX : public Component {
 protected:
  void OnLateUpdate(float seconds) override;
  COMPONENT(OrbShadowFX, Component)
};

/// Like OrbShadowFX, but the shadow also lies flat if its parent turns, and stays below it.
class SuperOrbShadowFX : public Component {
 protected:
  void OnLateUpdate(float seconds) override;
  COMPONENT(SuperOrbShadowFX, Component)
};

/// Keeps a monster's shadow at the height at which it has started.
class MonsterShadowFX : public Component {
 protected:
  void OnStart() override;
  void OnLateUpdate(float seconds) override;

 private:
  float m_initialY = 0;
  COMPONENT(MonsterShadowFX, Component)
};

/// Destroys older objects with the same name and tag.
class EnsureSingleInstance : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(EnsureSingleInstance, Component)
};

/// Limits the screen's width, so that the game can be drawn fast enough.
class ScreenInitializer : public Component {
 protected:
  void OnCreate() override;
  COMPONENT(ScreenInitializer, Component)
};

/// Moves the renderer's picture sideways, for example for flowing water.
class AnimateUV : public Component {
 protected:
  void OnUpdate(float seconds) override;

 private:
  float scrollSpeed = 0.5f;  // in widths of the picture per second
  COMPONENT(AnimateUV, Component, FIELDS(scrollSpeed))
};

/// Removes old particles, so that they aren't visible when the object is switched on again.
class AutoCleanParticles : public Component {
 public:
  static constexpr int order = -1;  // runs before the particles begin

 protected:
  void OnEnable() override;
  void OnDisable() override { OnEnable(); }
  COMPONENT(AutoCleanParticles, Component)
};

/// Gives shaders a time that begins with the scene.
class ShaderTimeSetter : public Component {
 protected:
  void OnUpdate(float seconds) override;
  COMPONENT(ShaderTimeSetter, Component)
};

/// Plays a clip on an object, even if its player doesn't have the clip, or if it has no player yet.
void CustomPlayAnimation(Object& object, const Asset<Clip>& clip, AtEnd atEnd);
/// Stops the clip and removes it from the player. If that was the player's last clip, the player is destroyed, too.
void StopLoopAnimation(Object& object, const Asset<Clip>& clip);
