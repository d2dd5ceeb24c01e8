#include "game/unused/ObjectEffects.h"

#include "engine/base/Log.h"
#include "engine/device/Display.h"
#include "engine/objects/World.h"
#include "engine/render/Properties.h"
#include "engine/render/world/Particles.h"

namespace {
void SetHeight(Transform& transform, float y) {
  Vec3 place = transform.position();
  transform.SetPosition({place.x, y, place.z});
}
}  // namespace

void SelfDisable::OnEnable() {
  m_timeToDisable = timeOut;
  m_animation = object->Get<ClipPlayer>();
}

void SelfDisable::OnUpdate(float seconds) {
  m_timeToDisable -= (m_animation ? m_animation->speed : 1) * seconds;
  if (m_timeToDisable <= 0) object->SetActive(false);
}

void SelfDisable::OnDisable() {
  if (auto call = std::exchange(OnDisableDelegate, {})) call();
}

void PlayAnimOnEnable::OnEnable() {
  if (ClipPlayer* player = object->Get<ClipPlayer>()) player->Play();
}

void OrbShadowFX::OnLateUpdate(float) { SetHeight(object->transform, 0); }

void SuperOrbShadowFX::OnLateUpdate(float) {
  Vec3 place = object->transform.position();
  if (object->parent()) place.z = object->parent()->transform.position().z;
  object->transform.SetRotation(TurnAbout({1, 0, 0}, 90));
  object->transform.SetPosition({place.x, 0, place.z});
}

void MonsterShadowFX::OnStart() { m_initialY = object->transform.position().y; }
void MonsterShadowFX::OnLateUpdate(float) { SetHeight(object->transform, m_initialY); }

void EnsureSingleInstance::OnCreate() {
  for (Object* other : world().Tagged(object->tag()))
    if (other != object && other->name == object->name) world().Destroy(other);
}

void ScreenInitializer::OnCreate() {
  static constexpr int maxWidth = 1920;
  LogInfo("ScreenInitializer - current quality level : {}", Display().quality);
  int width = Display().width();
  if (width <= maxWidth) return;
  LogInfo("ScreenInitializer - Screen Width too big : {}", width);
  Display().SetSize(maxWidth, int(float(maxWidth) / float(width) * float(Display().height())), true);
}

void AnimateUV::OnUpdate(float) {
  if (Renderer* renderer = object->Get<Renderer>())
    renderer->OwnMaterial().SetOffset("_MainTex", Vec2(float(Time().game * scrollSpeed), 0));
}

void AutoCleanParticles::OnEnable() {
  if (Particles* particles = object->Get<Particles>()) particles->Clear();
}

void ShaderTimeSetter::OnUpdate(float) {
  float time = float(Time().SinceScene());
  GlobalProperties().Set("_Time", Vec4(time / 20, time, time * 2, time * 3));
}

void CustomPlayAnimation(Object& object, const Asset<Clip>& clip, AtEnd atEnd) {
  ClipPlayer& player = object.GetOrAdd<ClipPlayer>();
  player.Stop();
  if (!player.Has(clip->name)) player.Add(clip);
  player.atEnd = atEnd;
  player.Play(clip->name);
  player.SetEnabled(true);
}

void StopLoopAnimation(Object& object, const Asset<Clip>& clip) {
  ClipPlayer* player = object.Get<ClipPlayer>();
  if (!player || !player->Has(clip->name)) return;
  player->Stop();
  player->atEnd = AtEnd::AsTheClipSays;
  player->Remove(clip->name);
  if (player->clips.empty()) object.world().Destroy(player);
}
