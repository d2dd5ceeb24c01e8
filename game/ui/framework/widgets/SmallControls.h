#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Four clicks, each at most a second after the last, show or hide the console.
class UIOpenDevConsole : public Component, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent& event) override;

 private:
  int m_numClicks = 0;
  double m_lastClickTime = 0;
  COMPONENT(UIOpenDevConsole, Component)
};

/// For buttons: `click=OpenUrl(https://…)`.
class UIOpenUrl : public Component {
 public:
  void OpenUrl(std::string url);
  COMPONENT(UIOpenUrl, Component, CALLS(OpenUrl))
};

/// On what lies over everything and keeps touches off: tells the menu's root of them all the same.
class UIOnClickBypass : public Component, public HandlesPress, public HandlesClick {
 public:
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override { OnPointerUp(event); }
  COMPONENT(UIOnClickBypass, Component)
};

/// On what lies over everything and keeps touches off: lets those through that are meant for one element.
class UIOnClickBypassSelective : public Component, public HandlesClick {
 public:
  Ref<Object> allowedElement;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(UIOnClickBypassSelective, Component, FIELDS(allowedElement))
};

/// Tells code of clicks on its object.
class UIClickable : public Component, public HandlesClick {
 public:
  std::function<void(Object&)> OnClickEvent;
  void OnPointerClick(const PointerEvent&) override {
    if (OnClickEvent) OnClickEvent(*object);
  }
  COMPONENT(UIClickable, Component)
};
