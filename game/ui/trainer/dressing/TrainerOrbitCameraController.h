#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/PointerEvent.h"
#include "game/figures/trainer/Character.h"

/// Moves a camera around a trainer who is being dressed: nearer and farther, and up and down. The nearer it is, the more it can
/// move up and down. The camera is a child of the pivot, in front of the trainer.
class TrainerOrbitCameraController : public Component {
 public:
  Signal<> OnZoomChanged;

  float CurrentHeight() const { return m_camera->transform.localPosition().y; }
  /// From 0 up to 360 degrees. At 0 the camera sees the face.
  float CurrentAngle() const;
  /// At 0 the whole trainer is visible, and at 1 the camera is very near.
  float CurrentNormalizedZoom() const { return m_currentNormalizedZoom; }
  /// Moves the camera at once.
  void SetInstaHeightZoomRot(float height, float normalizedZoom, float angle);
  /// Moves the camera slowly. The player may interrupt this.
  void SetDesiredHeightZoomRot(float height, float normalizedZoom, float angle);
  /// Turns by so many degrees, and moves up by so many metres. The movement slows down in the next frames.
  void MoveCamera(Vec2 movement);
  /// Also returns to the height that was last set, as far as the distance allows.
  void SetZoom(float normalizedZoom);

  // Controls of a template can call these, as in click=SetInstaRot(90), but no screen does yet. Each changes only one value.
  /// Moves by steps, as with a mouse wheel. 400 steps lead from the farthest place to the nearest.
  void MoveZoom(float delta) { SetZoom(m_currentNormalizedZoom + m_zoomMovementScale * delta); }
  void SetInstaRot(float angle) { SetInstaHeightZoomRot(m_height, m_currentNormalizedZoom, angle); }
  void SetInstaHeight(float height) { SetInstaHeightZoomRot(height, m_currentNormalizedZoom, CurrentAngle()); }
  void SetInstaZoom(float normalizedZoom) { SetInstaHeightZoomRot(m_height, normalizedZoom, CurrentAngle()); }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  void CancelAutoSettingPosition();
  void PlaceCamera(float height, float zoom);
  void FollowSize();
  void MakeRoomForHat();
  void Turn(float angle);
  float ClampedHeight(float height, float zoom) const;

  Ref<Object> m_cameraPivot, m_camera;
  Ref<Character> m_trainer;
  Ref<Object> m_room;  // an element of the interface; when the camera is near, the face is as wide as this
  Ref<SkinnedMesh> m_figure;
  float MaxHeight = 1.68f, MinHeight = 1.4f, IntermediateHeight = 1.6f;  // the last one is used when the whole trainer is visible
  float MaxZPos = 3, MinZPos = 1;
  Vec2 m_movementScale{0.3f, 1};
  float m_zoomMovementScale = 0.0025f;
  Vec2 m_easeOutScale{0.9f, 0.8f};  // the share of a movement that is left after a sixtieth of a second
  float m_autoSettingTime = 0.45f;
  Ease m_tweenType = Ease::OutCubic;

  float m_currentNormalizedZoom = 0;
  float m_height = 0;  // the height that was set; from far away the camera has only one height
  Vec2 m_displacement{0, 0};
  float m_top = 0;       // the height of the figure, with its hat
  float m_headSize = 1;  // the head's size compared with the body; a child's is larger
  Tween m_move;
  COMPONENT(TrainerOrbitCameraController, Component,
            FIELDS(OnZoomChanged, m_cameraPivot, m_camera, m_trainer, m_room, m_figure, MaxHeight, MinHeight, IntermediateHeight,
                   MaxZPos, MinZPos, m_movementScale, m_zoomMovementScale, m_easeOutScale, m_autoSettingTime, m_tweenType)
                CALLS(MoveZoom, SetInstaRot, SetInstaHeight, SetInstaZoom))
};

/// Lets the player turn the trainer by dragging anywhere on this object.
class UITrainerViewControls : public Component, public HandlesDrag {
 public:
  void OnBeginDrag(const PointerEvent& event) override { m_isHorizontal = std::abs(event.delta.x) > std::abs(event.delta.y); }
  void OnDrag(const PointerEvent& event) override;

 private:
  float maxDragSpeed = 50;        // in units per event
  float maxAngularRotation = 15;  // in degrees
  float maxVerticalSpeed = 0.1f;
  Ref<TrainerOrbitCameraController> m_trainerOrbitCameraController;
  bool m_isHorizontal = true;  // is decided at the beginning of a drag
  COMPONENT(UITrainerViewControls, Component,
            FIELDS(maxDragSpeed, maxAngularRotation, maxVerticalSpeed, m_trainerOrbitCameraController))
};

/// Lets the slider on the same object show how near the camera is.
class UICameraZoomSlider : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<TrainerOrbitCameraController> m_trainerOrbitCameraController;
  COMPONENT(UICameraZoomSlider, Component, FIELDS(m_trainerOrbitCameraController))
};
