#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "game/tutorial/CharacterManager.h"
#include "game/ui/framework/screens/ScreenContracts.h"

class TutorialUtils;

/// As long as this exists, everything but one element is dark and can't be touched, and a hand shows what to do with that
/// element. Without an element nothing can be touched. While the element is hidden, or a popup covers it, everything is as usual.
class Spotlight {
 public:
  enum class Gesture { None, Tap, Drag };
  enum class Around { Dark, Free };  // Free: only the hand is shown, and everything can be touched
  Spotlight(TutorialUtils& utils, Ref<Object> element, Gesture gesture = Gesture::Tap, Around around = Around::Dark);
  Spotlight(const Spotlight&) = delete;
  ~Spotlight();

 private:
  Ref<TutorialUtils> m_utils;
  Ref<Object> m_element;
};

/// What the tutorial's states can do to the screen. It is on the same object as the TutorialManager.
class TutorialUtils : public Component {
 public:
  CharacterManager& guide() const { return *characterManager; }
  /// Shows a hint while this element is visible.
  void ShowTutorialHint(const std::string& key, const Object& about);
  void HideTutorialHint();
  void ShowFeast();
  void HideAll();

 protected:
  void OnStart() override;
  void OnLateUpdate(float) override;

 private:
  friend class Spotlight;
  void HighLightElement(Object* element, Spotlight::Gesture gesture, Spotlight::Around around);
  void DisableHighLight(Object* element);
  void Lift(Object& element);
  void Lower();
  bool IsInSight(const Object* element) const;
  void Follow(Object& hand);

  Ref<Object> greyScreen, handPointer, handDrag, glow, hint, feast;
  Ref<Label> hintText;
  Ref<CharacterManager> characterManager;
  int liftedOrder = 0;  // the draw order that lifts an element above the grey screen

  struct Highlight {
    Ref<Object> element;
    bool isWhole;  // there is no element, and nothing can be touched
    Spotlight::Gesture gesture;
    Spotlight::Around around;
  };
  std::optional<Highlight> m_highlight;
  bool m_isLifted = false;
  std::optional<int> m_orderBefore;  // the draw order that the element's own canvas had; empty if it has none
  Ref<const Object> m_hintIsAbout;
  Ref<IPopupManager> m_popupManager;  // null in battles
  Ref<Canvas> m_exitQuestion;         // the question whether to quit; it covers the screen, but the popup manager doesn't know it
  COMPONENT(TutorialUtils, Component,
            FIELDS(greyScreen, handPointer, handDrag, glow, hint, feast, hintText, characterManager, liftedOrder))
};
