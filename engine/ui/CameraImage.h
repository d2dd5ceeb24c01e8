#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Shapes.h"

class Camera;

/// Shows what a camera sees, as sharp as the screen allows. If it has a figure, the camera goes as far back as it must to see all
/// of it, in the direction that the template has given it.
class CameraImage : public RawImage, public WatchesSize {
 public:
  /// Call this after the figure has changed.
  void Fit() { m_isFitted = false; }
  void SetFigure(Ref<Object> figure);
  void SetCamera(Ref<Camera> camera);
  void OnResize() override;

 protected:
  void OnDisable() override;
  void OnLateUpdate(float) override;

 private:
  bool IsSeen() const;
  float Pixels() const;
  void FitFigure();

  Ref<Camera> m_camera;
  Ref<Object> m_figure;
  float m_room = 0.06f;    // the part of the picture that stays free on each side of the figure
  float m_least = 0;       // in units: the picture shows at least so much in height, so that small figures look small
  bool m_stands = false;   // the figure stands on the lower edge even if it doesn't fill the picture's height
  bool m_hasFeet = false;  // it begins at its own place, as a trainer's bounds reach below the shoes
  bool m_isFitted = false;
  COMPONENT(CameraImage, RawImage,
            NAMED(m_camera, "camera") NAMED(m_figure, "figure") NAMED(m_room, "room") NAMED(m_least, "least")
                NAMED(m_stands, "stands") NAMED(m_hasFeet, "feet") CALLS(Fit))
};
