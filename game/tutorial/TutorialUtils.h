#pragma once
#include "engine/animation/ClipPlayer.h"
#include "game/tutorial/CharacterManager.h"
#include "game/ui/framework/widgets/SmallControls.h"

class TutorialUtils;

/// One element stands out of the dark, and alone can be touched, with a hand that shows how; without an element nothing can be
/// touched. For as long as this lives: whoever stops halfway leaves nothing behind.
class Spotlight {
 public:
  enum class Gesture { None, Tap, Drag };
  Spotlight(TutorialUtils& utils, Ref<Object> element, Gesture gesture = Gesture::Tap);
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
  void ShowTutorialHint(const std::string& key);
  void HideTutorialHint() { hint->SetActive(false); }
  void HideAll();

 protected:
  void OnLateUpdate(float) override;

 private:
  friend class Spotlight;
  void HighLightElement(Object* element, Spotlight::Gesture gesture);
  void DisableHighLight(Object* element);
  void Follow(Object& hand);

  Ref<Object> greyScreen, handPointer, handDrag, glow, hint;
  Ref<Label> hintText;
  Ref<CharacterManager> characterManager;
  int liftedOrder = 0;  // of the canvas that lifts an element above the grey screen

  Ref<Object> m_highlighted;
  std::optional<int> m_orderBefore;  // of the element's own canvas, if it had one
  Spotlight::Gesture m_gesture = Spotlight::Gesture::None;
  COMPONENT(TutorialUtils, Component,
            FIELDS(greyScreen, handPointer, handDrag, glow, hint, hintText, characterManager, liftedOrder))
};
