#include "engine/ui/Canvas.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Object.h"

void Canvas::OnCreate() { object->NeedRect(); }

void Canvas::SetDrawOrder(int order) {
  if (order == m_order) return;
  m_order = order;
  object->MarkChanged(ChangedTree);
}

void Canvas::SetCamera(Ref<Camera> camera) {
  if (camera == m_camera) return;
  m_camera = camera;
  object->MarkChanged(ChangedPlace);
}

void Canvas::Cover(IVec2 picture) {
  if (std::exchange(m_covered, picture) == picture) return;
  Vec2 pixels(picture);
  float scale = m_reference.x > 0 && m_reference.y > 0 ? std::min(pixels.x / m_reference.x, pixels.y / m_reference.y) : 1;
  object->transform.SetLocalScale(scale);
  object->rect()->SetValues({.position = pixels / 2.f, .sizeDelta = pixels / scale});
}

void CanvasGroup::SetAlpha(float alpha) {
  if (alpha == m_alpha) return;
  m_alpha = alpha;
  object->MarkChanged(ChangedLook);
}
