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
  /// `place`: 0 for the first, 1, -1, … for those around it, so that all can be read. Beside a body it lies at its right or left;
  /// on a body, 1 moves it to the right.
  void Show(MonsterView& over, int place, bool atRight = true);
  /// Beside a body, before Show(): leaves room for one that lies on it. None: there is none.
  void StayClearOf(UIDamageMarker* onBody) { m_clearOf = onBody; }
  /// Stays where it is now, whatever the monster does.
  void StayHere() { m_over = nullptr; }
  void SetAmountText(std::string_view text) { amountText->SetText(text); }
  void SetMissedText(std::string_view text) { missedText->SetText(text); }
  void SetConditionText(std::string_view text) { conditionText->SetText(text); }
  const Ref<Image>& icon() const { return skillIcon; }
  const Ref<Image>& otherHalfOfIcon() const { return otherHalf; }

 protected:
  void OnLateUpdate(float seconds) override;

 private:
  /// Above the head where there is room below the scoreboard, else beside the body, towards the middle.
  Vec2 PlaceOver(const MonsterView& monster);
  /// Of what is written, with its picture.
  float HalfWidth() const;
  void ShowNow();

  Ref<Label> amountText, missedText, conditionText;
  Ref<Image> skillIcon, otherHalf;  // the second one of what has broken
  float time = 2;
  Curve yPos, opacity, growth;                 // over the whole time, 0 to 1
  float scoreboard = 210;                      // what must stay free above
  float castBars = 335;                        // to the middle of what lies just below them
  float lift = 66;                             // beside a body: theirs higher, mine lower; above it, to its right and left
  bool onBody = false;                         // not beside it: over the near monster, at the feet of the far one
  Vec2 nextAbove{250, 0}, nextBeside{0, 125};  // from one place to the next; beside the far monster the other way
  Ref<MonsterView> m_over;
  Ref<UIDamageMarker> m_clearOf;
  int m_place = 0;
  bool m_isAtRight = true;
  bool m_isNear = true;  // to the player, when it began
  Vec2 m_anchor{0};
  float m_seconds = -1;  // of its show; below 0 before the first one
  COMPONENT(UIDamageMarker, Component,
            FIELDS(amountText, missedText, conditionText, skillIcon, otherHalf, time, yPos, opacity, growth, scoreboard, castBars,
                   lift, onBody, nextAbove, nextBeside))
};
