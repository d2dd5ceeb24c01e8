#pragma once
#include <deque>
#include <map>
#include <string>

#include "game/battle-view/effects/EffectPool.h"
#include "game/battle-view/effects/ProjectileView.h"
#include "game/battle-view/effects/SkillFXData.h"

class Battle;
struct MonsterDataInBattle;

/// Beside an arena's view: what the effects of both sides share. Everything that the monsters of the battle can show is loaded
/// and made before they show it.
class BattleEffects : public Component {
 public:
  // None for an empty name, and for one that nothing is known of.
  const SkillFXData* GetSkillFxByName(const std::string& fxName) { return Find<SkillFXData>("effects/skills/", fxName); }
  const BuffFXData* GetBuffFxByName(const std::string& fxName) { return Find<BuffFXData>("effects/buffs/", fxName); }
  /// The drawing of a skill's or buff's icon, without its ground.
  Asset<Sprite> SignOf(int icon);
  EffectPool& pool() { return *m_pool; }

  /// Makes ready what that monster may show, a little with each frame.
  void Prepare(const MonsterDataInBattle& monster);
  ProjectileView* ProjectileViewOf(int entityId) const;
  /// Shows the projectiles that already fly when a client joins late.
  void ShowProjectilesOf(const Battle& battle);
  /// After a battle: nothing flies or glows any more.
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

  Ref<Object> m_home, m_library;  // of the pool's objects, and of the effects' data
  std::unique_ptr<EffectPool> m_pool;
  std::map<std::string, Ref<Object>> m_data;  // by address
  std::map<int, Asset<Sprite>> m_signs;       // by icon
  std::vector<Template> m_loaded;             // effects of monsters that may still come
  std::deque<std::string> m_unprepared;       // addresses
  bool m_isPreparing = false;
  std::vector<Owned<ProjectileView>> m_projectiles;
  COMPONENT(BattleEffects, Component)
};
