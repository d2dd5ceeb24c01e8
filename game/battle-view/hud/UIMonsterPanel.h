#pragma once
#include "engine/objects/TemplateData.h"
#include "game/base/SimplePool.h"
#include "game/battle-view/MonsterStateMachineBehaviour.h"
#include "game/battle-view/hud/UICastBar.h"

class BuffControllerBase;
struct DamageEventData;

/// Shows a monster's health, its casts and its buffs.
class UIMonsterPanel : public MonsterStateMachineBehaviour {
 public:
  /// Called once for the whole battle. When the player's next monster comes, the panel shows that one.
  void Initialize(MonsterController& monster);
  UICastBar& attackBar() const { return *m_attackBar; }

 protected:
  void OnEnterState(StateTags state) override;

 private:
  void OnMonsterReloaded();
  void OnDamage(const DamageEventData& event);
  void AddIconOf(BuffControllerBase& buff);

  Ref<UIBar> m_hpBar;
  Ref<UICastBar> m_attackBar, m_changeBar;
  Ref<Label> m_nameText, m_levelText;
  Ref<Object> m_buffsPanel;
  Template m_buffIcon;
  std::unique_ptr<SimplePool> m_buffIcons;
  COMPONENT(UIMonsterPanel, MonsterStateMachineBehaviour,
            NAMED(m_hpBar, "hpBar") NAMED(m_attackBar, "attackBar") NAMED(m_changeBar, "changeBar") NAMED(m_nameText, "nameText")
                NAMED(m_levelText, "levelText") NAMED(m_buffsPanel, "buffsPanel") NAMED(m_buffIcon, "buffIcon"))
};
