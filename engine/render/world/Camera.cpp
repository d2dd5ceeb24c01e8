#include "engine/render/world/Camera.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <optional>

#include "engine/device/Display.h"
#include "engine/render/world/Cameras.h"
#include "engine/render/world/WorldShader.h"

IVec2 Camera::pixelSize() const { return m_target ? m_target->size() : IVec2(Display().width(), Display().height()); }

bool Camera::Draws(const Object& thing) const { return layers.empty() || std::ranges::count(layers, thing.layer) > 0; }

View Camera::LookAt(IVec2 size) const {
  const Transform& transform = object->transform;
  Quat turn = transform.rotation();
  View view{.place = transform.position(), .right = turn * Vec3(1, 0, 0), .up = turn * Vec3(0, 1, 0), .size = size};
  view.forward = turn * Vec3(0, 0, 1);
  Matrix toCamera = glm::translate(glm::mat4_cast(glm::inverse(turn)), -view.place);
  float aspect = float(std::max(size.x, 1)) / float(std::max(size.y, 1));
  view.worldToClip =
      glm::perspectiveLH_NO(glm::radians(std::clamp(fieldOfView, 0.1f, 179.f)), aspect, nearest, farthest) * toCamera;
  return view;
}

Vec3 Camera::ToScreen(Vec3 inWorld) const {
  View view = LookAt(pixelSize());
  Vec4 clip = view.worldToClip * Vec4(inWorld, 1);
  float distance = view.DistanceTo(inWorld);
  if (std::abs(clip.w) < 1e-6f) return {0, 0, distance};
  return {(Vec2(clip) / clip.w + 1.f) / 2.f * Vec2(view.size), distance};
}

Vec3 Camera::ToWorld(Vec3 onScreen) const {
  IVec2 size = pixelSize();
  float high = std::tan(glm::radians(fieldOfView) / 2) * onScreen.z;
  Vec2 off = (Vec2(onScreen) / Vec2(size) * 2.f - 1.f) * Vec2(high * float(size.x) / float(size.y), high);
  return object->transform.ToWorldUnscaled({off, onScreen.z});
}

void Camera::AddTo(PicturePrint& print) {
  View view = LookAt(pixelSize());
  print.Add(view.worldToClip);
  print.Add(view.size);
  print.Add(background);
  print.Add(int(clears));
  print.Add(lines);
  print.Add(AllowedSamples());
  if (m_over) m_over.Get()->AddTo(print);
  TheCameras().AddWhatIsSeen(*this, view, print);
}

int Camera::AllowedSamples() const {
  int most = Display().quality >= 2 ? samples : Display().quality == 1 ? 2 : 1;
  return std::min(samples, most);
}

bool Camera::Wipes() const { return clears && !m_target && !m_over && AllowedSamples() <= 1; }

void Camera::Render() {
  if (!Gpu::Context()) return;
  std::optional<DrawInto> into;
  if (m_target) into.emplace(*m_target);
  IVec2 size = DrawInto::Size();
  if (!m_over && AllowedSamples() <= 1) return Draw(size);
  RenderTexture& picture = TheCameras().PictureBefore(size, AllowedSamples());
  {
    DrawInto before(picture);
    if (!clears) ClearTarget({0, 0, 0, 0});  // removes what another camera has drawn
    Draw(size);
  }
  if (!m_over) m_over = MaterialSlot(WorldMaterials::Copy());
  m_over.Own().SetMainTexture(picture.texture());
  if (m_target && clears) ClearTarget({0, 0, 0, 0});  // otherwise the last picture could be seen through a transparent background
  DrawOver(*m_over.Get());
  m_over.Own().SetMainTexture({});
}

void Camera::Draw(IVec2 size) { TheCameras().DrawWhatIsSeen(*this, LookAt(size)); }
