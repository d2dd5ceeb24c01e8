#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/PointerEvent.h"
#include "game/figures/trainer/Character.h"

/// Goes around a trainer who is being dressed: nearer and farther, and up and down as far as the distance allows. Its camera
/// hangs on the pivot, in front of the trainer, and looks back.
class TrainerOrbitCameraController : public Component {
 public:
  Signal<> OnZoomChanged;

  float CurrentHeight() const { return m_camera->transform.localPosition().y; }
  /// From 0 up to 360 degrees; 0 sees the face.
  float CurrentAngle() const;
  /// 0 shows all of the trainer, 1 is next to it.
  float CurrentNormalizedZoom() const { return m_currentNormalizedZoom; }
  /// At once.
  void SetInstaHeightZoomRot(float height, float normalizedZoom, float angle);
  /// Glides there; a finger may stop it.
  void SetDesiredHeightZoomRot(float height, float normalizedZoom, float angle);
  /// Degrees around the trainer and units upwards, which die away in the following frames.
  void MoveCamera(Vec2 movement);
  /// Towards the height that was asked for last.
  void SetZoom(float normalizedZoom);

  // For controls of a template, as click=SetInstaRot(90); no screen has such ones yet. All but the one value stays.
  /// By steps, as a wheel turns: 400 lead from afar to the nearest place.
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
  Ref<Object> m_room;  // of the interface: from near, a face is as wide as that
  Ref<SkinnedMesh> m_figure;
  float MaxHeight = 1.68f, MinHeight = 1.4f, IntermediateHeight = 1.6f;  // the last one with the whole trainer in sight
  float MaxZPos = 3, MinZPos = 1;
  Vec2 m_movementScale{0.3f, 1};
  float m_zoomMovementScale = 0.0025f;
  Vec2 m_easeOutScale{0.9f, 0.8f};  // what is left of a movement after a sixtieth of a second
  float m_autoSettingTime = 0.45f;
  Ease m_tweenType = Ease::OutCubic;

  float m_currentNormalizedZoom = 0;
  float m_height = 0;  // as asked for; from afar there is only one
  Vec2 m_displacement{0, 0};
  float m_top = 0;       // of the figure, as high as its hat
  float m_headSize = 1;  // a kid's is larger, compared with the rest
  Tween m_move;
  COMPONENT(TrainerOrbitCameraController, Component,
            FIELDS(OnZoomChanged, m_cameraPivot, m_camera, m_trainer, m_room, m_figure, MaxHeight, MinHeight, IntermediateHeight,
                   MaxZPos, MinZPos, m_movementScale, m_zoomMovementScale, m_easeOutScale, m_autoSettingTime, m_tweenType)
                CALLS(MoveZoom, SetInstaRot, SetInstaHeight, SetInstaZoom))
};

/// Lets a finger turn the trainer, wherever it touches this object.
class UITrainerViewControls : public Component, public HandlesDrag {
 public:
  void OnBeginDrag(const PointerEvent& event) override { m_isHorizontal = std::abs(event.delta.x) > std::abs(event.delta.y); }
  void OnDrag(const PointerEvent& event) override;

 private:
  float maxDragSpeed = 50;        // units an event
  float maxAngularRotation = 15;  // degrees
  float maxVerticalSpeed = 0.1f;
  Ref<TrainerOrbitCameraController> m_trainerOrbitCameraController;
  bool m_isHorizontal = true;  // for the whole drag
  COMPONENT(UITrainerViewControls, Component,
            FIELDS(maxDragSpeed, maxAngularRotation, maxVerticalSpeed, m_trainerOrbitCameraController))
};

/// On a slider that shows how near the trainer is.
class UICameraZoomSlider : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<TrainerOrbitCameraController> m_trainerOrbitCameraController;
  COMPONENT(UICameraZoomSlider, Component, FIELDS(m_trainerOrbitCameraController))
};
