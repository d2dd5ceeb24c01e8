#include "engine/ui/layout/LayoutGroup.h"

#include "engine/base/FromText.h"
#include "engine/objects/Object.h"

std::string FromText(std::string_view text, Padding& out) {
  Vec4 sides;
  if (text.find(',') == text.npos) {
    std::string mistake = FromText(text, sides.x);
    if (!mistake.empty()) return mistake;
    sides = Vec4(sides.x);
  } else if (std::string mistake = FromText(text, sides); !mistake.empty()) {
    return mistake;
  }
  out = {int(sides.x), int(sides.y), int(sides.z), int(sides.w)};
  return {};
}

void LayoutGroup::SetPadding(const Padding& padding) {
  if (padding == m_padding) return;
  m_padding = padding;
  MarkForLayout();
}

void LayoutGroup::MarkForLayout() {
  m_marked = true;
  object->MarkChanged(ChangedPlace);
}

void LayoutGroup::PlaceChild(const LayoutChild& child, int axis, float offset, float size) {
  RectValues values = child.rect->values();
  Area room = object->rect()->Local();
  float anchors = values.anchorMax[axis] - values.anchorMin[axis];
  float low = axis == 0 ? room.x + offset : room.top() - offset - size;
  float anchor = room.corner()[axis] + room.size()[axis] * (values.anchorMin[axis] + anchors * values.pivot[axis]);
  values.sizeDelta[axis] = size - room.size()[axis] * anchors;
  values.position[axis] = low + size * values.pivot[axis] - anchor;
  child.rect->SetValues(values);
}

void LayoutItem::SetMin(int axis, float size) {
  if (min[axis] == size) return;
  min[axis] = size;
  object->MarkChanged(ChangedPlace);
}

void LayoutItem::SetPreferred(int axis, float size) {
  if (preferred[axis] == size) return;
  preferred[axis] = size;
  object->MarkChanged(ChangedPlace);
}
