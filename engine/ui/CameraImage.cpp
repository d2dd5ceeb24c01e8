#include "engine/ui/CameraImage.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Object.h"
#include "engine/render/world/Camera.h"

void CameraImage::SetFigure(Ref<Object> figure) {
  m_figure = figure;
  Fit();
}

void CameraImage::SetCamera(Ref<Camera> camera) {
  m_camera = camera;
  OnResize();
}

/// Whether its canvases are on. Otherwise the camera needn't draw.
bool CameraImage::IsSeen() const {
  for (const Object* above = object; above; above = above->parent())
    if (Canvas* canvas = above->Get<Canvas>(); canvas && !canvas->enabled()) return false;
  return true;
}

void CameraImage::OnDisable() {
  if (m_camera) m_camera->SetEnabled(false);
}

/// The number of pixels for a unit of the interface, the same in both directions even while the picture is squeezed.
float CameraImage::Pixels() const {
  const Object* canvas = object;
  for (const Object* above = object; above; above = above->parent())
    if (above->Get<Canvas>()) canvas = above;
  return canvas->transform.scale().x;
}

void CameraImage::OnResize() {
  if (!m_camera) return;
  Vec2 size = object->rect()->size() * Pixels();
  IVec2 pixels(std::lround(size.x), std::lround(size.y));
  if (pixels.x <= 0 || pixels.y <= 0) return;
  const std::shared_ptr<RenderTexture>& before = m_camera->target();
  if (!before || before->size() != pixels)
    m_camera->SetTarget(std::make_shared<RenderTexture>(pixels, true, "picture of " + object->name));
  SetTexture(m_camera->target()->texture());
  Fit();
}

void CameraImage::OnLateUpdate(float) {
  if (!m_camera) return;
  m_camera->SetEnabled(IsSeen());
  if (!m_isFitted && m_figure && m_camera->target()) FitFigure();
}

void CameraImage::FitFigure() {
  Box box;
  for (Renderer* renderer : m_figure->AllBelow<Renderer>()) box.Add(renderer->bounds());
  if (box.IsEmpty()) return;  // its pictures are still on their way
  m_isFitted = true;
  if (m_hasFeet) box.low.y = m_figure->transform.position().y;
  box.high.y = std::max(box.high.y, box.low.y + m_least);
  IVec2 size = m_camera->target()->size();
  View view = m_camera->LookAt(size);
  float high = std::tan(glm::radians(m_camera->fieldOfView) / 2) * (1 - 2 * m_room), wide = high * float(size.x) / float(size.y);
  float distance = 0;
  for (int i = 0; i < 8; i++) {
    Vec3 corner = box.Corner(i) - box.centre();
    float needed = std::max(std::abs(glm::dot(corner, view.right)) / wide, std::abs(glm::dot(corner, view.up)) / high);
    distance = std::max(distance, needed - glm::dot(corner, view.forward));
  }
  Vec3 middle = box.centre();
  if (m_stands) middle.y = box.low.y + distance * high;
  m_camera->object->transform.SetPosition(middle - view.forward * distance);
}
