#pragma once
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/Image.h"

/// Lets a button open a web page: `click=OpenUrl(https://…)`.
class UIOpenUrl : public Component {
 public:
  void OpenUrl(std::string url);
  COMPONENT(UIOpenUrl, Component, CALLS(OpenUrl))
};

/// Belongs on an element that covers the screen and takes all touches. Tells the menu's root about them, as the menu itself
/// would.
class UIOnClickBypass : public Component, public HandlesPress, public HandlesClick {
 public:
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override { OnPointerUp(event); }
  COMPONENT(UIOnClickBypass, Component)
};

/// Belongs on an element that covers the screen and takes all touches. Only clicks on `allowedElement` reach what is below.
class UIOnClickBypassSelective : public Component, public HandlesClick {
 public:
  Ref<Object> allowedElement;
  void OnPointerClick(const PointerEvent& event) override;
  COMPONENT(UIOnClickBypassSelective, Component, FIELDS(allowedElement))
};

/// Calls a function when its object is clicked.
class UIClickable : public Component, public HandlesClick {
 public:
  std::function<void(Object&)> OnClickEvent;
  void OnPointerClick(const PointerEvent&) override {
    if (OnClickEvent) OnClickEvent(*object);
  }
  COMPONENT(UIClickable, Component)
};

/// An image that shows its plain colour instead of its picture.
class NonDrawingImage : public Image {
 protected:
  void Build(Shape& shape, const Area& area, float) override { AddImage(shape, nullptr, area, {}, ShownColour()); }
  COMPONENT(NonDrawingImage, Image)
};
