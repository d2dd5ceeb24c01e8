#pragma once
#include "engine/base/Curve.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/figures/monsters/MonsterView.h"

/// A number over a monster, or a word: springs up, rises and fades, and frees its object for the next one.
class UIDamageMarker : public Component {
 public:
  using Required = Neighbours<CanvasGroup>;
  /// `spread`: in units of the canvas, so that several can be read side by side.
  void Show(MonsterView& over, Vec2 spread);
  /// Stays where it is now, whatever the monster does.
  void StayHere() { m_over = nullptr; }
  void SetAmountText(std::string_view text) { amountText->SetText(text); }
  void SetConditionText(std::string_view text) { conditionText->SetText(text); }
  const Ref<Image>& icon() const { return skillIcon; }

 protected:
  void OnLateUpdate(float seconds) override;

 private:
  /// Above the head where there is room below the scoreboard, else beside the body.
  Vec2 PlaceOver(const MonsterView& monster) const;
  void ShowNow();

  Ref<Label> amountText, conditionText;
  Ref<Image> skillIcon;
  float time = 2;
  Curve yPos, opacity, growth;  // over the whole time, 0 to 1
  float scoreboard = 210;       // what must stay free above
  Ref<MonsterView> m_over;
  Vec2 m_anchor{0}, m_spread{0};
  float m_seconds = -1;  // of its show; below 0 before the first one
  COMPONENT(UIDamageMarker, Component, FIELDS(amountText, conditionText, skillIcon, time, yPos, opacity, growth, scoreboard))
};
