#pragma once
#include <deque>

#include "engine/base/Curve.h"
#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

/// A ribbon along the way that its object took lately.
class Trail : public Renderer {
 public:
  float seconds = 0.5f;  // how long the way stays
  float width = 0.2f;
  Curve widths;     // along it, from the object to its end, multiplied with the width
  Gradient colors;  // the same way
  float timeScale = 1;
  Asset<Sprite> sprite;  // its left edge lies at the object

  void Clear() { m_points.clear(); }
  Box bounds() const override;
  /// After the updates of a frame.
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
