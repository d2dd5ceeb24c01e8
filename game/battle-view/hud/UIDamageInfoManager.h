#pragma once
#include "engine/objects/TemplateData.h"
#include "game/base/SimplePool.h"
#include "game/battle-view/hud/UIDamageMarker.h"
#include "game/battle/monster/DamageEventData.h"

class BattleView;
class MonsterController;

/// Shows over a monster what it loses and gains. If there are several numbers at once, they are placed side by side.
class UIDamageInfoManager : public Component {
 public:
  void Initialize(MonsterController& monster, BattleView& view);

 protected:
  void OnUpdate(float) override;

 private:
  void Show(const DamageEventData& event, MonsterView& over);
  /// Numbers are shown on the side towards the middle. While the monsters are close to each other, it is the outer side, so that
  /// one sees whose number it is.
  bool LiesAtRight() const;
  /// Whether both monsters are close to each other, or one is running to the other.
  bool IsClose() const;
  /// Shows the skill whose cast was interrupted.
  void ShowBrokenCast();
  void SetIcon(const DamageEventData& event, const UIDamageMarker& marker);

  Template m_number;
  Ref<UIDamageMarker> m_koText, m_brokenCast;
  Ref<MonsterController> m_monster;
  Ref<BattleView> m_view;
  std::vector<DamageEventData> m_waiting;  // they wait until the monster is shown
  std::unique_ptr<SimplePool> m_numbers;
  size_t m_nextPlace = 0;
  COMPONENT(UIDamageInfoManager, Component, NAMED(m_number, "number") NAMED(m_koText, "koText") NAMED(m_brokenCast, "brokenCast"))
};
