#include "engine/render/Recolour.h"

#include <algorithm>
#include <array>

namespace {
/// Reads a colour between the pixels, as the graphics card does. `u` and `v` go from 0 to 1, and so does the colour.
Vec3 Sample(const Picture& picture, float u, float v) {
  float x = std::clamp(u * float(picture.width) - 0.5f, 0.f, float(picture.width - 1));
  float y = std::clamp(v * float(picture.height) - 0.5f, 0.f, float(picture.height - 1));
  int left = int(x), low = int(y), right = std::min(left + 1, picture.width - 1), high = std::min(low + 1, picture.height - 1);
  auto at = [&](int column, int row) {
    const uint8_t* pixel = picture.At(column, row);
    return Vec3(pixel[0], pixel[1], pixel[2]);
  };
  Vec3 below = glm::mix(at(left, low), at(right, low), x - float(left)),
       above = glm::mix(at(left, high), at(right, high), x - float(left));
  return glm::mix(below, above, y - float(low)) / 255.f;
}

Vec3 TintAt(const Picture& mask, const std::vector<AreaColour>& colours, float u, float v) {
  Vec3 tint(1);
  for (size_t map = 0; map * 3 < colours.size() && map < 4; map++) {
    Vec3 shares = Sample(mask, u, (v + float(map)) / 4);
    for (size_t i = 0; i < 3 && map * 3 + i < colours.size(); i++) {
      const auto& [bottom, top] = colours[map * 3 + i];
      Vec3 colour = glm::mix(Vec3(bottom.r, bottom.g, bottom.b), Vec3(top.r, top.g, top.b), v);
      tint += shares[int(i)] * (colour - 1.f);
    }
  }
  return tint;
}
}  // namespace

Picture Recolour(const Picture& base, const Picture* mask, const Picture* light, const std::vector<AreaColour>& colours) {
  Picture result = base;
  for (int y = 0; y < base.height; y++)
    for (int x = 0; x < base.width; x++) {
      uint8_t* pixel = result.At(x, y);
      if (pixel[3] == 0) continue;
      float u = (float(x) + 0.5f) / float(base.width), v = (float(y) + 0.5f) / float(base.height), opacity = pixel[3];
      Vec3 colour(pixel[0], pixel[1], pixel[2]);
      if (mask) colour *= TintAt(*mask, colours, u, v);
      if (light) colour += Sample(*light, u, v) * opacity;
      for (int i = 0; i < 3; i++) pixel[i] = uint8_t(std::clamp(colour[i], 0.f, opacity) + 0.5f);
    }
  return result;
}
