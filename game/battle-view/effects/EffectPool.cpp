#include "game/battle-view/effects/EffectPool.h"

#include "engine/objects/World.h"
#include "engine/render/world/Cameras.h"

void SkillSign::Show(const Asset<Sprite>& sign) {
  auto* particles = object->Get<Particles>();
  auto* renderer = object->Get<SpriteRenderer>();
  if (!std::exchange(m_knowsOwn, true)) m_own = particles ? particles->sprite : renderer ? renderer->sprite() : Asset<Sprite>();
  const Asset<Sprite>& shown = sign ? sign : m_own;
  if (particles) particles->sprite = shown;
  if (renderer && renderer->sprite() != shown) renderer->SetSprite(shown);
}

/// If the monster is very tall, the sign hangs lower, so that it stays on the screen.
void SkillSign::OnLateUpdate(float) {
  const Camera* camera = highest < 1 ? TheCameras().main(object) : nullptr;
  if (!camera) return;
  object->transform.SetLocalPosition(m_home);
  Vec3 seen = camera->ToScreen(object->transform.position());
  float limit = highest * float(camera->pixelSize().y);
  if (seen.y > limit) object->transform.SetPosition(camera->ToWorld({seen.x, limit, seen.z}));
}

void PooledEffect::Learn() {
  for (Particles* each : object->AllBelow<Particles>(true)) m_grains.push_back({each, each->diameter, each->gravity});
  for (Trail* each : object->AllBelow<Trail>(true)) m_trails.push_back({each, each->width, 0});
  for (Ray* each : object->AllBelow<Ray>(true)) m_rays.push_back({each, each->width, each->edge});
  for (ClipPlayer* each : object->AllBelow<ClipPlayer>(true)) m_players.push_back({each, each->speed, 0});
  for (SkillSign* each : object->AllBelow<SkillSign>(true)) m_signs.push_back(each);
  m_connected = object->AllBelow<IConnectedPrefab>(true);
}

void PooledEffect::SetTimeScale(float scale) {
  if (std::exchange(m_timeScale, scale) == scale) return;
  for (Grains& each : m_grains) {
    if (scale == 0 && !each.particles->live().empty()) each.particles->Pause();
    if (scale != 0 && each.particles->Paused()) each.particles->Play();
  }
  for (auto& each : m_trails) each.part->timeScale = scale;
  for (auto& each : m_rays) each.part->timeScale = scale;
  for (auto& each : m_players) each.part->speed = each.first * scale;
}

void PooledEffect::SetSize(float size) {
  object->transform.SetLocalScale(size);
  float before = std::exchange(m_size, size);
  if (before == size) return;
  for (Grains& each : m_grains) {
    for (Particle& particle : each.particles->live())
      if (each.particles->local && before > 0) particle.size *= size / before;  // those that stay with the effect grow with it
    each.particles->diameter = {each.diameter.min * size, each.diameter.max * size};
    each.particles->gravity = each.gravity * size;
  }
  for (auto& each : m_trails) each.part->width = each.first * size;
  for (auto& each : m_rays) each.part->width = each.first * size, each.part->edge = each.second * size;
}

void PooledEffect::SetSign(const Asset<Sprite>& sign) {
  for (Ref<SkillSign>& each : m_signs) each->Show(sign);
}

void PooledEffect::Connect(MonsterView& origin, MonsterView& target) {
  for (IConnectedPrefab* each : m_connected) each->Initialize(origin, target);
}

EffectPool::Entry& EffectPool::Make(const Template& effect) {
  Ref<Object> made = m_home->world().Instantiate(effect, m_home.Get(), [](Object& object) { object.SetActive(false); });
  PooledEffect& pooled = made->Add<PooledEffect>();
  pooled.Learn();
  return m_entries.emplace_back(Entry{effect, &pooled, false});
}

PooledEffect& EffectPool::Lend(const Template& effect) {
  auto isFree = [&](const Entry& entry) { return !entry.lent && entry.source.Get() == effect.Get(); };
  auto found = std::ranges::find_if(m_entries, isFree);
  Entry& entry = found != m_entries.end() ? *found : Make(effect);
  entry.lent = true;
  return *entry.effect;
}

void EffectPool::GiveBack(PooledEffect& effect) {
  auto found = std::ranges::find(m_entries, &effect, [](const Entry& entry) { return entry.effect.Get(); });
  if (found == m_entries.end()) return;
  effect.object->SetActive(false);
  if (effect.object->parent() != m_home.Get()) effect.object->SetParent(m_home.Get());
  effect.SetTimeScale(1);
  found->lent = false;
}

void EffectPool::Prepare(const Template& effect, int count) {
  count -= int(std::ranges::count_if(m_entries, [&](const Entry& entry) { return entry.source.Get() == effect.Get(); }));
  for (; effect && count > 0; count--) {
    auto* borrower = Make(effect).effect->object->Get<IEffectBorrower>();
    if (borrower) Prepare(borrower->Borrows(), 2);
  }
}

PooledEffect* EffectPool::FindLent(const Template& effect) const {
  for (const Entry& entry : m_entries)
    if (entry.lent && entry.source.Get() == effect.Get()) return entry.effect.Get();
  return nullptr;
}

size_t EffectPool::CountLent() const { return size_t(std::ranges::count(m_entries, true, &Entry::lent)); }
