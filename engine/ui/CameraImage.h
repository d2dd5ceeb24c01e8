#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Shapes.h"

class Camera;

/// Shows what a camera sees, as sharp as the screen is. With a figure the camera steps back until all of it is in the picture,
/// whatever the picture's shape; it looks from where the template has put it.
class CameraImage : public RawImage, public WatchesSize {
 public:
  /// After another figure has taken the old one's place.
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
  float m_room = 0.06f;   // of the picture, free on each side of the figure
  float m_least = 0;      // units: a figure that isn't as high leaves the upper part free
  bool m_stands = false;  // on the lower edge, also when it is too wide to fill the picture's height
  bool m_isFitted = false;
  COMPONENT(CameraImage, RawImage,
            NAMED(m_camera, "camera") NAMED(m_figure, "figure") NAMED(m_room, "room") NAMED(m_least, "least")
                NAMED(m_stands, "stands") CALLS(Fit))
};
