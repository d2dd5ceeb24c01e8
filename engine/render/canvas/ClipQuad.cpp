#include "engine/render/canvas/ClipQuad.h"

#include <algorithm>

namespace {
ShapeCorner Between(const ShapeCorner& a, const ShapeCorner& b, float t) {
  ShapeCorner corner = a;
  corner.place = glm::mix(a.place, b.place, t);
  corner.uv = glm::mix(a.uv, b.uv, t);
  corner.extra = glm::mix(a.extra, b.extra, t);
  auto mix = [t](uint8_t x, uint8_t y) { return uint8_t(float(x) + (float(y) - float(x)) * t + 0.5f); };
  corner.colour.r = mix(a.colour.r, b.colour.r);
  corner.colour.g = mix(a.colour.g, b.colour.g);
  corner.colour.b = mix(a.colour.b, b.colour.b);
  corner.colour.a = mix(a.colour.a, b.colour.a);
  return corner;
}

/// A quad that is cut by four lines. It has eight corners at most.
struct Polygon {
  ShapeCorner corners[8];
  int count = 0;

  /// Cuts off what lies beyond `edge`. With sign 1 the part above it remains, and with −1 the part below.
  Polygon Cut(int axis, float edge, float sign) const {
    Polygon kept;
    for (int i = 0; i < count; i++) {
      const ShapeCorner &a = corners[i], &b = corners[(i + 1) % count];
      float fromA = (a.place[axis] - edge) * sign, fromB = (b.place[axis] - edge) * sign;
      if (fromA >= 0) kept.corners[kept.count++] = a;
      if ((fromA > 0 && fromB < 0) || (fromA < 0 && fromB > 0)) {
        ShapeCorner& corner = kept.corners[kept.count++] = Between(a, b, fromA / (fromA - fromB));
        corner.place[axis] = edge;
      }
    }
    return kept;
  }
};
/// Whether the quad is upright and has one colour. Nearly all do.
bool IsPlain(const ShapeCorner* quad) {
  return quad[0].place.x == quad[1].place.x && quad[1].place.y == quad[2].place.y && quad[2].place.x == quad[3].place.x &&
         quad[3].place.y == quad[0].place.y && quad[0].colour == quad[2].colour && quad[1].colour == quad[3].colour &&
         quad[0].colour == quad[1].colour && quad[0].uv.x == quad[1].uv.x && quad[0].uv.y == quad[3].uv.y &&
         quad[0].extra == quad[1].extra && quad[0].extra == quad[2].extra && quad[0].extra == quad[3].extra;
}

void ClipPlain(const ShapeCorner* quad, Vec2 low, Vec2 high, std::vector<ShapeCorner>& out) {
  const ShapeCorner &first = quad[0], &last = quad[2];
  for (int i = 0; i < 4; i++) {
    ShapeCorner& corner = out.emplace_back(quad[i]);
    corner.place = glm::clamp(corner.place, low, high);
    Vec2 part = (corner.place - first.place) / (last.place - first.place);
    corner.uv = glm::mix(first.uv, last.uv, part);
  }
}
}  // namespace

void ClipQuad(const ShapeCorner* quad, Vec2 low, Vec2 high, std::vector<ShapeCorner>& out) {
  Vec2 quadLow = quad[0].place, quadHigh = quad[0].place;
  for (int i = 1; i < 4; i++) {
    quadLow = glm::min(quadLow, quad[i].place);
    quadHigh = glm::max(quadHigh, quad[i].place);
  }
  if (quadLow.x >= high.x || quadLow.y >= high.y || quadHigh.x <= low.x || quadHigh.y <= low.y) return;
  if (IsPlain(quad)) return ClipPlain(quad, low, high, out);
  Polygon polygon;
  std::copy(quad, quad + 4, polygon.corners);
  polygon.count = 4;
  for (int axis = 0; axis < 2; axis++) {
    if (quadLow[axis] < low[axis]) polygon = polygon.Cut(axis, low[axis], 1);
    if (quadHigh[axis] > high[axis]) polygon = polygon.Cut(axis, high[axis], -1);
  }
  for (int i = 1; i + 1 < polygon.count; i += 2)
    for (int corner : {0, i, i + 1, std::min(i + 2, polygon.count - 1)}) out.push_back(polygon.corners[corner]);
}
