#pragma once
#include <deque>

#include "engine/base/Curve.h"
#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

/// A ribbon where its object has just been.
class Trail : public Renderer {
 public:
  float seconds = 0.5f;  // after which time the ribbon vanishes
  float width = 0.2f;
  Curve widths;     // by which the width is multiplied, from the object to the ribbon's end
  Gradient colors;  // from the object to the ribbon's end
  float timeScale = 1;
  Asset<Sprite> sprite;  // the left edge is at the object

  void Clear() { m_points.clear(); }
  Box bounds() const override;
  /// Called after all updates of a frame.
  void Step(float frameSeconds);

 protected:
  void OnDisable() override { Clear(); }
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;
  Asset<Material> StandardMaterial() const override;

 private:
  struct Point {
    Vec3 place;
    float age;
  };
  std::deque<Point> m_points;  // the newest first
  std::vector<FlatCorner> m_corners;
  COMPONENT(Trail, Renderer, FIELDS(seconds, width, widths, colors, timeScale, sprite) CALLS(Clear))
};
