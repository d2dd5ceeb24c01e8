#pragma once
#include "game/battle-view/MonsterStateMachineBehaviour.h"
#include "game/battle/IBattleView.h"
#include "game/figures/monsters/MonsterView.h"

struct DamageEventData;

/// Lets the figure beside it do what the battle says of its monster.
class BattleMonsterView : public MonsterStateMachineBehaviour, public IMonsterView {
 public:
  /// Beside that figure. One that is `extra` stays hidden until somebody shows it.
  static BattleMonsterView& Bind(MonsterView& figure, MonsterController& monster, bool isExtra);
  MonsterView& figure() const { return *m_figure; }
  /// The fight is over, whatever its monster still does: it cheers or mourns, if it stands.
  void ShowResult(bool won, bool isDraw);
  /// Both stand for a moment when a heavy blow lands.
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
  /// Where its monster is.
  void Place();

  Ref<MonsterView> m_figure;
  bool m_isExtra = false;
  bool m_showsResult = false;
  float m_stillFor = 0;  // seconds
  std::string m_heard;   // its last sound, and when that began
  double m_heardAt = 0;
  COMPONENT(BattleMonsterView, MonsterStateMachineBehaviour)
};
