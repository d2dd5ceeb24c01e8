#pragma once
#include "game/battle-view/MonsterStateMachineBehaviour.h"
#include "game/battle/IBattleView.h"
#include "game/figures/monsters/MonsterView.h"

struct DamageEventData;

/// Lets the figure beside it show what its monster does in the battle.
class BattleMonsterView : public MonsterStateMachineBehaviour, public IMonsterView {
 public:
  /// Adds one to a figure. If `isExtra` is set, the figure stays hidden until somebody shows it.
  static BattleMonsterView& Bind(MonsterView& figure, MonsterController& monster, bool isExtra);
  MonsterView& figure() const { return *m_figure; }
  /// Lets the monster cheer or mourn when the fight is over, whatever it was doing. Does nothing if it is knocked out.
  void ShowResult(bool won, bool isDraw);
  /// Stops the figure for a moment. Both figures do so after a heavy blow.
  void HoldStill(float seconds) { m_stillFor = seconds; }

  void AddColorTint(Colour tint) override { m_figure->AddColorTint(tint); }
  void HideSprite() override { m_figure->HideSprite(); }
  void ChangeToMainSprite() override { m_figure->ChangeToMainSprite(); }
  float GetAnimationSpeed() const override { return m_figure->GetAnimationSpeed(); }
  void SetAnimationSpeed(float speed) override { m_figure->SetAnimationSpeed(speed); }
  void PlayAnimation(const std::string& name) override;
  void Destroy() override;

 protected:
  void OnUpdate(float seconds) override;
  void OnEnterState(StateTags state) override;

 private:
  void OnDamage(const DamageEventData& event);
  void OnAnimationEvent(const std::string& name);
  void PlayJumpSound(std::string_view name);
  void PlaySound(std::string_view name);
  /// Moves the figure to where its monster is.
  void Place();

  Ref<MonsterView> m_figure;
  bool m_isExtra = false;
  bool m_showsResult = false;
  float m_stillFor = 0;  // seconds for which it still stands still
  std::string m_heard;   // its last sound, and when that began
  double m_heardAt = 0;
  COMPONENT(BattleMonsterView, MonsterStateMachineBehaviour)
};
