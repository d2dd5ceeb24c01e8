#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/base/SpokenText.h"
#include "game/tutorial/LetterReveal.h"

/// How the guide looks while she speaks. Each is a parameter of her state machine.
enum class GuideMood { Point, Wave, Cheer, Wonder };
ENUM(GuideMood, Point, Wave, Cheer, Wonder)

/// The tutorial's guide. She says one thing at a time. A touch completes her text, and the next one goes on.
class CharacterManager : public Component {
 public:
  enum class State { HIDDEN, BUILDING_TEXT, SHOWING, HIDING, VISIBLE };
  struct Line {
    std::string text;  // in the player's language
    GuideMood mood = GuideMood::Point;
    bool isAtRight = false;  // she stands on the side that leaves free what she speaks of
    float textHeight = 0;    // units by which her speech bubble is raised
    float mostWidth = 880;   // units that the bubble may be wide
    bool hasAnswers = false;
    bool waitsForTouch = false;  // whether a sign says that a touch goes on
  };
  /// Replaces what she said before. Ends when the whole text is there.
  Task<> DisplayMessage(Line line);
  /// Lets her leave, unless she says something else at once.
  void Hide();

  State CurrentState() const { return m_state; }
  Signal<> touched;  // raised by a touch when the text is complete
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
  Ref<Object> goOn;  // the sign that a touch goes on
  Ref<Label> speechText;
  Ref<LetterReveal> letters;
  Ref<Animator> animator;
  float lettersPerSecond = 50;
  float figureSide = 0, bubbleSide = 0, bubbleHeight = 0;  // units from the side on which she stands, and from the lower edge

  State m_state = State::HIDDEN;
  Signal<> m_complete;
  bool m_waitsForTouch = false;
  int m_letterCount = 0;  // of the text, without spaces
  float m_typed = 0;
  SpokenText m_voice;
  float m_secondsInState = 0;
  bool m_isWanted = false;
  COMPONENT(CharacterManager, Component,
            FIELDS(figure, speechBubble, tipLeft, tipRight, buttonsArea, goOn, speechText, letters, animator, lettersPerSecond,
                   figureSide, bubbleSide, bubbleHeight) CALLS(Accept, Cancel))
};
