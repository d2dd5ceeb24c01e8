#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Canvas.h"
#include "game/tutorial/CharacterManager.h"
#include "game/ui/framework/screens/ScreenContracts.h"

class TutorialUtils;

/// One element stands out of the dark, and alone can be touched, with a hand that shows how; without an element nothing can be
/// touched. For as long as this lives: whoever stops halfway leaves nothing behind. Where the element is away for a while, or
/// a popup has come over it, so is the dark.
class Spotlight {
 public:
  enum class Gesture { None, Tap, Drag };
  enum class Around { Dark, Free };  // free: only the hand shows, and everything can be touched
  Spotlight(TutorialUtils& utils, Ref<Object> element, Gesture gesture = Gesture::Tap, Around around = Around::Dark);
  Spotlight(const Spotlight&) = delete;
  ~Spotlight();

 private:
  Ref<TutorialUtils> m_utils;
  Ref<Object> m_element;
};

/// What the tutorial's states do to the screen. On the tutorial's object, beside its manager.
class TutorialUtils : public Component {
 public:
  CharacterManager& guide() const { return *characterManager; }
  /// While that element is in sight.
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
  int liftedOrder = 0;  // of the canvas that lifts an element above the grey screen

  struct Highlight {
    Ref<Object> element;
    bool isWhole;  // there is no element, and nothing can be touched
    Spotlight::Gesture gesture;
    Spotlight::Around around;
  };
  std::optional<Highlight> m_highlight;
  bool m_isLifted = false;
  std::optional<int> m_orderBefore;  // of the element's own canvas, if it had one
  Ref<const Object> m_hintIsAbout;
  Ref<IPopupManager> m_popupManager;  // none in battles
  Ref<Canvas> m_exitQuestion;         // no popup of the manager's, but it covers what lies below, too
  COMPONENT(TutorialUtils, Component,
            FIELDS(greyScreen, handPointer, handDrag, glow, hint, feast, hintText, characterManager, liftedOrder))
};
