#include "tools/gallery/SampleWorld.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"

void SampleWorld::OnCreate() {
  m_made = Component::world().Instantiate(world);
  for (Object* directed : {object, m_made.Get()})
    if (Timeline* timeline = directed->Get<Timeline>()) timeline->Play();
}

void SampleWorld::OnDestroy() { Component::world().Destroy(m_made); }

void SampleActor::Do(std::string what) {
  Animator* animator = object->Get<Animator>();
  if (!animator) return;
  if (!animator->machine()) return animator->Play(what);
  if (animator->HasState(what, 1)) return animator->Play(what, 1);
  for (const Machine::Parameter& parameter : animator->machine()->parameters)
    if (parameter.value == 0) animator->Set(parameter.name, parameter.name == what);
}

void SampleSounds::PlaySound(std::string name) { AudioManager::Instance().PlayOneShot(name); }

void SampleSounds::OnStart() { AudioManager::Instance().PlayIntroThenLoop(intro, loop, object); }
