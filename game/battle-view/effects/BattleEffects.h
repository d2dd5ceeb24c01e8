#pragma once
#include <deque>
#include <map>
#include <string>

#include "game/battle-view/effects/EffectPool.h"
#include "game/battle-view/effects/ProjectileView.h"
#include "game/battle-view/effects/SkillFXData.h"

class Battle;
struct MonsterDataInBattle;

/// What the effects of both sides share. It loads and makes everything before a monster shows it. An arena's root has it.
class BattleEffects : public Component {
 public:
  // Null if the name is empty or unknown.
  const SkillFXData* GetSkillFxByName(const std::string& fxName) { return Find<SkillFXData>("effects/skills/", fxName); }
  const BuffFXData* GetBuffFxByName(const std::string& fxName) { return Find<BuffFXData>("effects/buffs/", fxName); }
  /// The picture of a skill or buff, without its background.
  Asset<Sprite> SignOf(int icon);
  EffectPool& pool() { return *m_pool; }

  /// Loads and makes what this monster can show, a little in each frame.
  void Prepare(const MonsterDataInBattle& monster);
  ProjectileView* ProjectileViewOf(int entityId) const;
  /// Shows the projectiles that are already flying when a client joins late.
  void ShowProjectilesOf(const Battle& battle);
  /// Removes all projectiles after a battle.
  void Clear() { m_projectiles.clear(); }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  template <class T> const T* Find(const std::string& folder, const std::string& fxName);
  static std::string AddressOf(const std::string& folder, const std::string& fxName);
  Object* DataAt(const std::string& address);
  Task<> PrepareAll();
  Task<> PrepareData(std::string address);
  Task<> LoadSign(int icon);
  Task<> LoadRest();

  Ref<Object> m_home, m_library;  // the parents of the pool's objects, and of the effects' data
  std::unique_ptr<EffectPool> m_pool;
  std::map<std::string, Ref<Object>> m_data;  // by its address
  std::map<int, Asset<Sprite>> m_signs;       // by the number of its icon
  std::vector<Template> m_loaded;             // effects that monsters may need later
  std::deque<std::string> m_unprepared;       // the addresses of effects
  bool m_isPreparing = false;
  std::vector<Owned<ProjectileView>> m_projectiles;
  COMPONENT(BattleEffects, Component)
};
