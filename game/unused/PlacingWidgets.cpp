#include "game/unused/PlacingWidgets.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/device/Display.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

void UIKeepCentered::OnLateUpdate(float) {
  if (!std::exchange(m_isCentered, true)) object->transform.SetLocalPosition({0, 0, 0});
}

void UIKeepInScreen::ClampToWindow() {
  Canvas* canvas = object->Above<Canvas>();
  if (!canvas) return;
  Area room = canvas->object->rect()->Local(), own = object->rect()->Local();
  Vec3 place = object->transform.localPosition();
  Vec2 low = room.corner() - own.corner(), high = low + room.size() - own.size();
  object->transform.SetLocalPosition(
      {std::max(low.x, std::min(high.x, place.x)), std::max(low.y, std::min(high.y, place.y)), place.z});
}

void UIScaleWithParent::OnUpdate(float) {
  float own = object->rect()->width(), ratio = own > 0 && object->parent() ? object->parent()->rect()->width() / own : 0;
  if (ratio != std::exchange(m_ratio, ratio) && ratio > 0) object->transform.SetLocalScale(ratio / scaleRatio);
}

void UISetZ::OnLateUpdate(float) {
  if (object->transform.position().z == float(z)) return;
  Vec3 place = object->transform.localPosition();
  object->transform.SetLocalPosition({place.x, place.y, float(z)});
}

void UISetZ::OnDestroy() {
  Vec3 place = object->transform.localPosition();
  object->transform.SetLocalPosition({place.x, place.y, 0});
}

void UIMatchParentSize::AdjustSize() {
  Rect& rect = *object->rect();
  object->transform.SetPosition(object->parent()->transform.position());
  rect.SetSizeDelta({0, 0});
  rect.SetAnchors({0, 0}, rect.anchorMax());
  Vec2 size = rect.size(), limit(maxWidth, maxHeight);
  for (int axis : {0, 1})
    if (limit[axis] != 0 && size[axis] > limit[axis]) rect.SetSize(axis, limit[axis]);
}

void UIClampSize::AdjustSize() {
  Rect& rect = *object->rect();
  Vec2 size = rect.size();
  if (maxWidth != 0 && m_previousWidth > maxWidth) size.x = m_previousWidth;
  m_previousWidth = size.x;
  if (maxWidth != 0) rect.SetSize(0, std::min(size.x, maxWidth));
  if (maxHeight != 0) rect.SetSize(1, std::min(size.y, maxHeight));
}

void UISimpleContentFitter::OnLateUpdate(float) {
  if (!targetRectTransform) return;
  Vec2 size = targetRectTransform->rect()->size(), own = object->rect()->sizeDelta();
  object->rect()->SetSizeDelta({fitX ? size.x : own.x, fitY ? size.y : own.y});
}

void UIAdjustPivotToSprite::OnUpdate(float) {
  const Image* image = object->Get<Image>();
  if (image && image->sprite()) object->rect()->SetPivot(image->sprite()->pivot);
}

void UIExpandibleText::OnUpdate(float) {
  Label* label = object->Get<Label>();
  if (!label || std::exchange(m_isMeasured, true)) return;
  float height = label->PreferredSize(1, object->rect()->width());
  LayoutItem& item = *object->Get<LayoutItem>();
  item.SetPreferred(1, height);
  item.SetMin(1, height);
}

void UIMoveTransformWithKeyboard::OnUpdate(float) {
  constexpr float seconds = 0.5f;
  bool up = Display().keyboardShown;
  if (m_moving || up == m_movedUp) return;
  m_movedUp = up;
  m_moving = true;
  float target = up ? object->transform.localPosition().y + amountYToMove : m_originalY;
  MoveAxisTo(*object, 1, target, seconds).Then([this] { m_moving = false; });
}
