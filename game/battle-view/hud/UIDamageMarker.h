#pragma once
#include "engine/base/Curve.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/figures/monsters/MonsterView.h"

/// A number or a word over a monster. It springs up, rises and fades. Then its object can be used again.
class UIDamageMarker : public Component {
 public:
  using Required = Neighbours<CanvasGroup>;
  /// `place` says where it is among several: 0 for the first one, and then 1, −1, 2, −2. `atRight` counts for numbers beside a
  /// monster. For one that lies on a monster, a `place` of 1 moves it to the right.
  void Show(MonsterView& over, int place, bool atRight = true);
  /// Call this before Show(). A number beside a monster then leaves room for this one, which lies on it. Null if there is none.
  void StayClearOf(UIDamageMarker* onBody) { m_clearOf = onBody; }
  /// Lets it stay where it is now, even if the monster moves.
  void StayHere() { m_over = nullptr; }
  void SetAmountText(std::string_view text) { amountText->SetText(text); }
  void SetMissedText(std::string_view text) { missedText->SetText(text); }
  void SetConditionText(std::string_view text) { conditionText->SetText(text); }
  const Ref<Image>& icon() const { return skillIcon; }
  const Ref<Image>& otherHalfOfIcon() const { return otherHalf; }

 protected:
  void OnLateUpdate(float seconds) override;

 private:
  /// It is above the monster's head if there is room below the scoreboard. Otherwise it is beside the monster, towards the
  /// middle.
  Vec2 PlaceOver(const MonsterView& monster);
  /// Half the width of its text and icon.
  float HalfWidth() const;
  void ShowNow();

  Ref<Label> amountText, missedText, conditionText;
  Ref<Image> skillIcon, otherHalf;  // the second one is for a cast that broke in two
  float time = 2;
  Curve yPos, opacity, growth;  // they go from 0 to 1 in time
  float scoreboard = 210;       // units at the top of the screen that must stay free
  float castBars = 335;         // units from the top to the middle of a number that is just below the cast bars
  float lift = 66;              // units up if it is beside a monster, or to the right if above; the player's is negative
  bool onBody = false;          // whether it lies on the near monster's body, or at the far one's feet
  Vec2 nextAbove{250, 0}, nextBeside{0, 125};  // the way from one place to the next; `nextBeside` is turned round on the left
  Ref<MonsterView> m_over;
  Ref<UIDamageMarker> m_clearOf;
  int m_place = 0;
  bool m_isAtRight = true;
  bool m_isNear = true;  // whether its monster was the near one when it began
  Vec2 m_anchor{0};
  float m_seconds = -1;  // seconds since it began; negative before the first time
  COMPONENT(UIDamageMarker, Component,
            FIELDS(amountText, missedText, conditionText, skillIcon, otherHalf, time, yPos, opacity, growth, scoreboard, castBars,
                   lift, onBody, nextAbove, nextBeside))
};
