#pragma once
// Small components that size and place elements where anchors and layout groups don't.
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Goes to its parent's place once, in the frame after it was switched on.
class UIKeepCentered : public Component {
 protected:
  void OnEnable() override { m_isCentered = false; }
  void OnLateUpdate(float) override;

 private:
  bool m_isCentered = false;
  COMPONENT(UIKeepCentered, Component)
};

/// Never leaves its canvas, whoever moves it. Lies directly on that canvas.
class UIKeepInScreen : public Component {
 public:
  void ClampToWindow();

 protected:
  void OnLateUpdate(float) override { ClampToWindow(); }
  COMPONENT(UIKeepInScreen, Component, CALLS(ClampToWindow))
};

/// Grows and shrinks with its parent's width.
class UIScaleWithParent : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  float scaleRatio = 1;  // the parent's width for each of its own, at which it has its normal size
  float m_ratio = 0;
  COMPONENT(UIScaleWithParent, Component, FIELDS(scaleRatio))
};

/// Stays at a depth.
class UISetZ : public Component {
 protected:
  void OnLateUpdate(float) override;
  void OnDestroy() override;

 private:
  int z = 0;
  COMPONENT(UISetZ, Component, FIELDS(z))
};

/// Takes its parent's rectangle, up to a size; 0 means no limit.
class UIMatchParentSize : public Component {
 public:
  void AdjustSize();

 protected:
  void OnStart() override { AdjustSize(); }

 private:
  float maxHeight = 0, maxWidth = 0;
  COMPONENT(UIMatchParentSize, Component, FIELDS(maxHeight, maxWidth) CALLS(AdjustSize))
};

/// Keeps its object within a size; 0 means no limit.
class UIClampSize : public Component {
 public:
  void AdjustSize();

 protected:
  void OnStart() override { AdjustSize(); }

 private:
  float maxWidth = 0;
  float maxHeight = 0;
  float m_previousWidth = 0;  // once too wide, it stays at the limit
  COMPONENT(UIClampSize, Component, FIELDS(maxWidth, maxHeight) CALLS(AdjustSize))
};

/// Is as large as another element.
class UISimpleContentFitter : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Object> targetRectTransform;
  bool fitX = false, fitY = false;
  COMPONENT(UISimpleContentFitter, Component, FIELDS(targetRectTransform, fitX, fitY))
};

/// Turns and scales around its picture's own pivot.
class UIAdjustPivotToSprite : public Component {
 protected:
  void OnUpdate(float) override;
  COMPONENT(UIAdjustPivotToSprite, Component)
};

/// Gives a text in a layout the height that it needs. Call Refresh after changing it.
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

/// Rises while the screen's keyboard is shown.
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
