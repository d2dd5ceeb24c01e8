#pragma once
// Small components that place elements, or change their size, where anchors and layout groups aren't enough.
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Moves to its parent's place once, in the first frame after it was switched on.
class UIKeepCentered : public Component {
 protected:
  void OnEnable() override { m_isCentered = false; }
  void OnLateUpdate(float) override;

 private:
  bool m_isCentered = false;
  COMPONENT(UIKeepCentered, Component)
};

/// Keeps an element inside its canvas, which must be its parent.
class UIKeepInScreen : public Component {
 public:
  void ClampToWindow();

 protected:
  void OnLateUpdate(float) override { ClampToWindow(); }
  COMPONENT(UIKeepInScreen, Component, CALLS(ClampToWindow))
};

/// Changes its scale with its parent's width.
class UIScaleWithParent : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  float scaleRatio = 1;  // the parent's width divided by its own, at which the scale is 1
  float m_ratio = 0;
  COMPONENT(UIScaleWithParent, Component, FIELDS(scaleRatio))
};

/// Keeps its element at a certain depth.
class UISetZ : public Component {
 protected:
  void OnLateUpdate(float) override;
  void OnDestroy() override;

 private:
  int z = 0;
  COMPONENT(UISetZ, Component, FIELDS(z))
};

/// Gets its parent's size when it starts, but not more than the maximum. 0 means that there is none.
class UIMatchParentSize : public Component {
 public:
  void AdjustSize();

 protected:
  void OnStart() override { AdjustSize(); }

 private:
  float maxHeight = 0, maxWidth = 0;
  COMPONENT(UIMatchParentSize, Component, FIELDS(maxHeight, maxWidth) CALLS(AdjustSize))
};

/// Limits its element's size. 0 means that there is no limit.
class UIClampSize : public Component {
 public:
  void AdjustSize();

 protected:
  void OnStart() override { AdjustSize(); }

 private:
  float maxWidth = 0;
  float maxHeight = 0;
  float m_previousWidth = 0;  // after it was too wide once, the width stays at the limit
  COMPONENT(UIClampSize, Component, FIELDS(maxWidth, maxHeight) CALLS(AdjustSize))
};

/// Has the same size as another element.
class UISimpleContentFitter : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Object> targetRectTransform;
  bool fitX = false, fitY = false;
  COMPONENT(UISimpleContentFitter, Component, FIELDS(targetRectTransform, fitX, fitY))
};

/// Uses the pivot of its picture to rotate and scale.
class UIAdjustPivotToSprite : public Component {
 protected:
  void OnUpdate(float) override;
  COMPONENT(UIAdjustPivotToSprite, Component)
};

/// Gives a text in a layout the height that it needs. Call Refresh() when the text has changed.
class UIExpandibleText : public Component {
 public:
  using Required = Neighbours<LayoutItem>;
  void Refresh() { m_isMeasured = false; }

 protected:
  void OnEnable() override { Refresh(); }
  void OnUpdate(float) override;

 private:
  bool m_isMeasured = false;
  COMPONENT(UIExpandibleText, Component, CALLS(Refresh))
};

/// Moves up while the keyboard covers a part of the screen.
class UIMoveTransformWithKeyboard : public Component {
 protected:
  void OnStart() override { m_originalY = object->transform.localPosition().y; }
  void OnUpdate(float) override;

 private:
  float amountYToMove = 0;
  float m_originalY = 0;
  bool m_movedUp = false, m_moving = false;
  COMPONENT(UIMoveTransformWithKeyboard, Component, FIELDS(amountYToMove))
};
