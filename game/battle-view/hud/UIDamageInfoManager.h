#pragma once
#include "engine/objects/TemplateData.h"
#include "game/base/SimplePool.h"
#include "game/battle-view/hud/UIDamageMarker.h"
#include "game/battle/monster/DamageEventData.h"

class BattleView;
class MonsterController;

/// Shows over a monster what it loses and gains. Several numbers at once spread around their place.
class UIDamageInfoManager : public Component {
 public:
  void Initialize(MonsterController& monster, BattleView& view);

 protected:
  void OnUpdate(float) override;

 private:
  void Show(const DamageEventData& event, MonsterView& over);
  /// Towards the middle; but while both monsters are close, on their outer sides: so it is plain whose number it is.
  bool LiesAtRight() const;
  /// To the other monster, or about to be: one of them runs to the other.
  bool IsClose() const;
  /// What it was casting when something broke that off.
  void ShowBrokenCast();
  void SetIcon(const DamageEventData& event, const UIDamageMarker& marker);

  Template m_number;
  Ref<UIDamageMarker> m_koText, m_brokenCast;
  Ref<MonsterController> m_monster;
  Ref<BattleView> m_view;
  std::vector<DamageEventData> m_waiting;  // until its monster can be seen
  std::unique_ptr<SimplePool> m_numbers;
  size_t m_nextPlace = 0;
  COMPONENT(UIDamageInfoManager, Component, NAMED(m_number, "number") NAMED(m_koText, "koText") NAMED(m_brokenCast, "brokenCast"))
};
