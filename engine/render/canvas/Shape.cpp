/*
 * Converts colours to bytes, and empties a Shape or extends it by four corners at a time.
 */
#include "engine/render/canvas/Shape.h"

#include <algorithm>
#include <iterator>

Colour32::Colour32(Colour colour) {
  // Parts outside of 0 to 1 are clamped, and adding 0.5 rounds to the nearest number: 0.5 becomes
  // 127.5 + 0.5 = 128.
  auto byte = [](float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
  r = byte(colour.r);
  g = byte(colour.g);
  b = byte(colour.b);
  a = byte(colour.a);
}

void Shape::Clear() {
  corners.clear();
  texture = {};
  sharpEdges = true;
  letterScale = 0;
}

void Shape::AddQuad(Vec2 low, Vec2 high, Vec2 uvLow, Vec2 uvHigh, float page, Colour32 colour) {
  const ShapeCorner quad[] = {{low, uvLow, page, colour},
                              {{low.x, high.y}, {uvLow.x, uvHigh.y}, page, colour},
                              {high, uvHigh, page, colour},
                              {{high.x, low.y}, {uvHigh.x, uvLow.y}, page, colour}};
  corners.insert(corners.end(), std::begin(quad), std::end(quad));
}
