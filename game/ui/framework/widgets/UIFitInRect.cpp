#include "game/ui/framework/widgets/UIFitInRect.h"

#include "engine/ui/Canvases.h"

void UIFitInRect::OnEnable() {
  Rect& rect = *object->rect();
  rect.SetPosition(m_originalPosition);
  LayoutNow(*object);
  Canvas* canvas = object->Above<Canvas>();
  const Object* room = container ? container.Get() : canvas ? canvas->object : object->parent();
  Area area = room->rect()->Local();
  float beyond = 0;
  for (Vec3 corner : rect.Corners()) {
    float x = room->rect()->ToLocal(corner).x;
    float out = std::max(0.f, x - area.right()) + std::min(0.f, x - area.x);
    if (std::abs(out) > std::abs(beyond)) beyond = out;
  }
  if (beyond != 0) rect.SetPosition(m_originalPosition - Vec2(beyond + std::copysign(margin, beyond), 0));
}
