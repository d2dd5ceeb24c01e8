#include "game/battle-view/effects/BattleEffects.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "engine/objects/World.h"
#include "engine/render/CardQueue.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleEvents.h"
#include "game/data/GameDataLookups.h"
#include "game/records/battle/MonsterDataInBattle.h"

void BattleEffects::OnCreate() {
  m_home = world().Create("Effects", object);
  m_library = world().Create("EffectData", object);
  m_library->SetActive(false);
  m_pool = std::make_unique<EffectPool>(*m_home);
  BattleEvents().ClientOnProjectileSpawned.Connect(
      this, [this](Projectile& projectile) { m_projectiles.push_back(Make<ProjectileView>(*this, projectile)); });
  BattleEvents().ClientOnProjectileDestroyed.Connect(this, [this](Projectile& projectile) {
    if (ProjectileView* view = ProjectileViewOf(projectile.EntityId())) view->OnEntityDestroyed();
  });
}

void BattleEffects::OnUpdate(float seconds) {
  for (size_t i = 0; i < m_projectiles.size(); i++) m_projectiles[i]->OnUpdate(seconds);
  std::erase_if(m_projectiles, [](auto& view) { return view->IsOver(); });
}

ProjectileView* BattleEffects::ProjectileViewOf(int entityId) const {
  auto found = std::ranges::find(m_projectiles, entityId, [](auto& view) { return view->BoundEntityId(); });
  return found == m_projectiles.end() ? nullptr : found->Get();
}

void BattleEffects::ShowProjectilesOf(const Battle& battle) {
  for (auto& projectile : battle.Projectiles())
    if (!ProjectileViewOf(projectile->EntityId())) m_projectiles.push_back(Make<ProjectileView>(*this, *projectile));
}

// --- The data of effects ---

/// The address of an effect's template. Some effects have one of their own. Others share one for all attributes: "FireMelee" is
/// Melee@Fire.
std::string BattleEffects::AddressOf(const std::string& folder, const std::string& fxName) {
  if (fxName.empty() || Assets().Knows<TemplateData>(folder + fxName)) return fxName.empty() ? "" : folder + fxName;
  for (Attribute attribute : AttributesArray) {
    std::string name(NameOf(attribute));
    std::string shared = folder + (fxName.starts_with(name) ? fxName.substr(name.size()) : "");
    if (shared != folder && Assets().Knows<TemplateData>(shared)) return shared + "@" + name;
  }
  return {};
}

Object* BattleEffects::DataAt(const std::string& address) {
  auto [entry, isNew] = m_data.try_emplace(address);
  if (!isNew) return entry->second.Get();
  Template data = Assets().Now<TemplateData>(address);
  if (data)
    entry->second = world().Instantiate(data, m_library.Get());
  else
    LogError("There is no effect {}: {}", address, data.failure());
  return entry->second.Get();
}

template <class T> const T* BattleEffects::Find(const std::string& folder, const std::string& fxName) {
  std::string address = AddressOf(folder, fxName);
  Object* data = address.empty() ? nullptr : DataAt(address);
  return data ? data->Get<T>() : nullptr;
}
template const SkillFXData* BattleEffects::Find(const std::string&, const std::string&);
template const BuffFXData* BattleEffects::Find(const std::string&, const std::string&);

Asset<Sprite> BattleEffects::SignOf(int icon) {
  auto [entry, isNew] = m_signs.try_emplace(icon);
  if (isNew) entry->second = Assets().Now<Sprite>("effects/signs/" + std::to_string(icon));
  return entry->second;
}

// --- Loading before they are needed ---

Task<> BattleEffects::PrepareData(std::string address) {
  if (address.empty() || m_data.contains(address)) co_return;
  Template data = Assets().Load<TemplateData>(address);
  co_await data.Loaded();
  Object* known = DataAt(address);
  if (!known) co_return;
  CardQueue::AddTexturesOf(data.record());
  auto* skill = known->Get<SkillFXData>();
  auto* buff = known->Get<BuffFXData>();
  FXReferences effects = skill ? skill->GetAssetRefs() : buff ? buff->GetAssetRefs() : FXReferences();
  for (const Template& effect : effects) {
    m_pool->Prepare(effect, 2);  // both monsters may show it at once, or one of them twice
    co_await NextFrame();
  }
}

Task<> BattleEffects::LoadSign(int icon) {
  Asset<Sprite> sign = Assets().Load<Sprite>("effects/signs/" + std::to_string(icon));
  co_await sign.Loaded();
  if (m_signs.try_emplace(icon, sign).second) CardQueue::AddTexturesOf(sign.record());
}

void BattleEffects::Prepare(const MonsterDataInBattle& monster) {
  for (int slot = 0; slot < 4; slot++) {
    const SkillDef* skill = Tables().SkillDefs[monster.GetSkill(slot)];
    const BuffDef* buff = skill ? Tables().BuffDefs[skill->buffDebuff()] : nullptr;
    if (skill) m_unprepared.push_back(AddressOf("effects/skills/", skill->fxName)), LoadSign(skill->icon).Forget();
    if (buff) m_unprepared.push_back(AddressOf("effects/buffs/", buff->fxName)), LoadSign(buff->icon).Forget();
  }
  if (!std::exchange(m_isPreparing, true)) PrepareAll().Forget();
}

Task<> BattleEffects::PrepareAll() {
  while (!m_unprepared.empty()) {
    std::string address = m_unprepared.front();
    m_unprepared.pop_front();
    co_await PrepareData(address);
  }
  m_isPreparing = false;
  if (m_loaded.empty()) LoadRest().Forget();
}

/// The client doesn't know which monsters are on the opponent's bench. So it loads everything that any monster can show.
Task<> BattleEffects::LoadRest() {
  std::set<std::string> effects;
  std::set<int> icons;
  auto add = [&](const char* folder, const IScaledDef& def) {
    effects.insert(AddressOf(folder, def.fxName));
    icons.insert(def.icon);
  };
  for (const SkillDef& skill : Tables().SkillDefs.AsList()) add("effects/skills/", skill);
  for (const BuffDef& buff : Tables().BuffDefs.AsList()) add("effects/buffs/", buff);
  effects.erase("");
  for (const std::string& address : effects) {
    Template effect = m_loaded.emplace_back(Assets().Load<TemplateData>(address));
    co_await effect.Loaded();
    CardQueue::AddTexturesOf(effect.record());
    co_await NextFrame();
  }
  for (int icon : icons) {
    co_await LoadSign(icon);
    co_await NextFrame();
  }
}
