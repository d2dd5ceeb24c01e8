#pragma once
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

/// A ray, stream or bolt from its object to another: strands with a dark edge and two tones, as drawings have.
class Ray : public Renderer {
 public:
  Ref<Object> end;
  std::vector<Colour> colors{Colour()};  // a strand for each
  Colour line{0.2f, 0.1f, 0.25f, 1};
  float width = 0.2f;  // of a strand
  float edge = 0.05f;  // of its dark line
  float swing = 0;     // how far the strands swing to each side
  float length = 1;    // of a wave
  float speed = 5;     // of the waves, units a second
  float swell = 0;     // share of the width that comes and goes with the waves
  float jumps = 0;     // times a second that a jagged one takes a new shape; 0: it is smooth
  float reach = 1;     // share of the way that it has come
  float timeScale = 1;

  Box bounds() const override;

 protected:
  void OnUpdate(float seconds) override { m_time += seconds * timeScale; }
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;
  Asset<Material> StandardMaterial() const override;

 private:
  struct Point {
    Vec3 place, side;
    float half;
  };
  void Follow(size_t index, const View& view);
  void AddBand(const std::vector<Point>& strand, float share, float more, const Colour& colour);

  float m_time = 0;
  std::vector<std::vector<Point>> m_strands;
  std::vector<FlatCorner> m_corners;
  COMPONENT(Ray, Renderer, FIELDS(end, colors, line, width, edge, swing, length, speed, swell, jumps, reach))
};
