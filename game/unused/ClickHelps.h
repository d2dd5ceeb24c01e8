#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"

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

/// An image that shows its plain colour, whatever picture it has.
class NonDrawingImage : public Image {
 protected:
  void Build(Shape& shape, const Area& area, float) override { AddImage(shape, nullptr, area, {}, ShownColour()); }
  COMPONENT(NonDrawingImage, Image)
};
