#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/base/SpokenText.h"
#include "game/tutorial/LetterReveal.h"

/// How the guide looks while she speaks; each is a switch of her machine.
enum class GuideMood { Point, Wave, Cheer, Wonder };
ENUM(GuideMood, Point, Wave, Cheer, Wonder)

/// The tutorial's guide, who says one thing at a time. A touch completes her text, the next one goes on.
class CharacterManager : public Component {
 public:
  enum class State { HIDDEN, BUILDING_TEXT, SHOWING, HIDING, VISIBLE };
  struct Line {
    std::string text;  // as it shows
    GuideMood mood = GuideMood::Point;
    bool isAtRight = false;  // she leaves free what she speaks of
    float textHeight = 0;    // by how much the bubble lies higher
    float mostWidth = 880;   // of the bubble, in units
    bool hasAnswers = false;
    bool waitsForTouch = false;  // which she shows
  };
  /// Takes the place of what she said before; done when the whole text is there.
  Task<> DisplayMessage(Line line);
  /// She goes, unless she says something else at once.
  void Hide();

  State CurrentState() const { return m_state; }
  Signal<> touched;  // after the text was complete
  Signal<> AcceptButtonClickedEvent, CancelButtonClickedEvent;
  void Accept() { AcceptButtonClickedEvent(); }
  void Cancel() { CancelButtonClickedEvent(); }

 protected:
  void OnUpdate(float seconds) override;

 private:
  void Place(const Line& line);
  float WidthFor(const Line& line) const;
  void Type(float seconds);
  void Become(State state);

  Ref<Object> figure, speechBubble, tipLeft, tipRight, buttonsArea;
  Ref<Object> goOn;  // says that a touch goes on
  Ref<Label> speechText;
  Ref<LetterReveal> letters;
  Ref<Animator> animator;
  float lettersPerSecond = 50;
  float figureSide = 0, bubbleSide = 0, bubbleHeight = 0;  // from the edge where she stands, and from the lower one

  State m_state = State::HIDDEN;
  Signal<> m_complete;
  bool m_waitsForTouch = false;
  int m_letterCount = 0;  // of the text, blanks left out
  float m_typed = 0;
  SpokenText m_voice;
  float m_secondsInState = 0;
  bool m_isWanted = false;
  COMPONENT(CharacterManager, Component,
            FIELDS(figure, speechBubble, tipLeft, tipRight, buttonsArea, goOn, speechText, letters, animator, lettersPerSecond,
                   figureSide, bubbleSide, bubbleHeight) CALLS(Accept, Cancel))
};
