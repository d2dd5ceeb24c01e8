#pragma once
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

/// A ray, a stream or a bolt from its object to another one. It consists of strands with a dark edge.
class Ray : public Renderer {
 public:
  Ref<Object> end;
  std::vector<Colour> colors{Colour()};  // the colour of each strand
  Colour line{0.2f, 0.1f, 0.25f, 1};
  float width = 0.2f;  // the width of a strand
  float edge = 0.05f;  // the width of its dark edge
  float swing = 0;     // how far the strands swing to each side
  float length = 1;    // the length of a wave
  float speed = 5;     // how fast the waves move, in units a second
  float swell = 0;     // how much thinner the strand is between two waves, from 0 to 1
  float jumps = 0;     // how often a second a bolt changes its shape; 0 for a smooth ray
  float reach = 1;     // how far it has come, from 0 to 1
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
