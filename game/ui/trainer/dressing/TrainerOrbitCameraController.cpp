#include "game/ui/trainer/dressing/TrainerOrbitCameraController.h"

#include <algorithm>
#include <cmath>

#include "engine/render/world/Camera.h"
#include "engine/ui/controls/Slider.h"

namespace {
constexpr float adultsHead = 1.14f;  // the height of an adult's head bone

/// Gives the shorter way from one angle to another.
float ShortWay(float from, float to) { return std::remainder(to - from, 360.f); }
}  // namespace

void TrainerOrbitCameraController::OnCreate() {
  SetInstaHeightZoomRot(MaxHeight, 0, 0);
  m_trainer->OnVisualsChangedEvent.Connect(this, [this] { FollowSize(); });
  m_trainer->SizeChangeEvent.Connect(this, [this] { FollowSize(); });
}

/// Changes the camera's scale, so that children and adults fill the picture in the same way. All heights and distances are those
/// of an adult.
void TrainerOrbitCameraController::FollowSize() {
  Object* head = m_trainer->GetHeadBone();
  if (!head) return;
  const Transform& trainer = m_trainer->object->transform;
  float height = (head->transform.position().y - trainer.position().y) / trainer.localScale().y;  // it may be hopping
  m_cameraPivot->transform.SetLocalScale(height / adultsHead);
  m_headSize = head->transform.scale().y / trainer.scale().y * adultsHead / height;
}

float TrainerOrbitCameraController::CurrentAngle() const {
  Vec3 ahead = m_cameraPivot->transform.localRotation() * Vec3(0, 0, 1);
  float angle = glm::degrees(std::atan2(ahead.x, ahead.z));
  return angle < 0 ? angle + 360 : angle;
}

float TrainerOrbitCameraController::ClampedHeight(float height, float zoom) const {
  float near = Clamp01(zoom);
  return std::clamp(height, Lerp(IntermediateHeight, MinHeight, near), Lerp(IntermediateHeight, MaxHeight, near));
}

void TrainerOrbitCameraController::PlaceCamera(float height, float zoom) {
  m_currentNormalizedZoom = zoom;
  Vec3 place = m_camera->transform.localPosition();
  constexpr float facesShape = 0.6f;  // the picture's width divided by its height, for which MinZPos was chosen
  Vec2 room = m_room->rect()->size();
  float nearest = MinZPos * std::max(1.f, facesShape * room.y / std::max(room.x, 1.f));
  m_camera->transform.SetLocalPosition({place.x, height, Lerp(MaxZPos, nearest, Clamp01(zoom))});
  if (Camera* eye = m_camera->Get<Camera>()) eye->lines = Lerp(0.021f, 0.0115f, Clamp01(zoom));  // a large face needs finer lines
  OnZoomChanged();
}

void TrainerOrbitCameraController::Turn(float angle) { m_cameraPivot->transform.SetLocalRotation(TurnAbout({0, 1, 0}, angle)); }

void TrainerOrbitCameraController::SetInstaHeightZoomRot(float height, float normalizedZoom, float angle) {
  CancelAutoSettingPosition();
  m_height = height;
  PlaceCamera(ClampedHeight(height, normalizedZoom), normalizedZoom);
  Turn(angle);
}

void TrainerOrbitCameraController::SetDesiredHeightZoomRot(float height, float normalizedZoom, float angle) {
  CancelAutoSettingPosition();
  m_displacement = {0, 0};
  m_height = height;
  float goal = ClampedHeight(height, normalizedZoom), fromHeight = CurrentHeight(), fromZoom = m_currentNormalizedZoom;
  float fromAngle = CurrentAngle(), around = ShortWay(fromAngle, angle);
  m_move = Tween(*this, 0, 1, m_autoSettingTime, [=, this](float share) {
    PlaceCamera(Lerp(fromHeight, goal, share), Lerp(fromZoom, normalizedZoom, share));
    Turn(fromAngle + around * share);
  });
  m_move.SetEase(m_tweenType);
}

void TrainerOrbitCameraController::SetZoom(float normalizedZoom) {
  CancelAutoSettingPosition();
  PlaceCamera(ClampedHeight(m_height, Clamp01(normalizedZoom)), Clamp01(normalizedZoom));
}

void TrainerOrbitCameraController::MoveCamera(Vec2 movement) {
  CancelAutoSettingPosition();
  m_displacement = movement * m_movementScale;
}

void TrainerOrbitCameraController::CancelAutoSettingPosition() { m_move.Cancel(); }

/// Moves back so far that the whole figure is visible with its hat, and some ground below it.
void TrainerOrbitCameraController::MakeRoomForHat() {
  constexpr float bareHead = 1.8f, ground = 0.24f, above = 0.08f, distanceByHeight = 3.16f;
  float highest = m_figure->mesh() ? std::max(bareHead, m_figure->mesh()->bounds().high.y) : bareHead;
  float top = adultsHead + (highest - adultsHead) * m_headSize;
  if (std::abs(top - m_top) < 0.01f) return;
  m_top = top;
  IntermediateHeight = (top + above - ground) / 2;
  MaxZPos = (top + above + ground) * distanceByHeight;
  if (m_currentNormalizedZoom == 0) SetDesiredHeightZoomRot(m_height, 0, CurrentAngle());
}

void TrainerOrbitCameraController::OnUpdate(float seconds) {
  if (!m_move.Running()) MakeRoomForHat();
  constexpr float still = 0.001f;
  if (m_move.Running() || glm::length(m_displacement) < still) return;  // nothing moves, so this costs no time
  float frames = seconds * 60;
  Turn(CurrentAngle() + m_displacement.x * frames);
  Vec3 place = m_camera->transform.localPosition();
  place.y = ClampedHeight(place.y - m_displacement.y * frames, m_currentNormalizedZoom);
  m_camera->transform.SetLocalPosition(place);
  if (m_displacement.y != 0 && m_currentNormalizedZoom > 0) m_height = place.y;
  m_displacement *= glm::pow(m_easeOutScale, Vec2(frames));
}

void UITrainerViewControls::OnDrag(const PointerEvent& event) {
  std::array<Vec3, 4> corners = object->rect()->Corners();
  float pixelsPerUnit = (corners[2].y - corners[0].y) / object->rect()->size().y;
  Vec2 moved = event.delta / pixelsPerUnit;
  Vec2 speed = glm::min(glm::abs(moved) / maxDragSpeed, Vec2(1)) * glm::sign(moved);
  m_trainerOrbitCameraController->MoveCamera(m_isHorizontal ? Vec2(speed.x * maxAngularRotation, 0)
                                                            : Vec2(0, speed.y * maxVerticalSpeed));
}

void UICameraZoomSlider::OnEnable() {
  auto show = [this] { object->Get<Slider>()->Show(m_trainerOrbitCameraController->CurrentNormalizedZoom()); };
  m_trainerOrbitCameraController->OnZoomChanged.Connect(this, show);
  show();
}

void UICameraZoomSlider::OnDisable() {
  if (m_trainerOrbitCameraController) m_trainerOrbitCameraController->OnZoomChanged.Disconnect(this);
}
