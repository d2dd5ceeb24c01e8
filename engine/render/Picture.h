#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

/// Pixels in memory: red, green, blue and opacity, 8 bits each; colours are multiplied by opacity.
/// Rows go from the bottom to the top, as y does everywhere.
struct Picture {
  int width = 0;
  int height = 0;
  std::vector<uint8_t> pixels;

  Picture() = default;
  /// A transparent picture.
  Picture(int w, int h) : width(w), height(h), pixels(size_t(w) * h * 4) {}

  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }
  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
  bool operator==(const Picture&) const = default;
};

/// Makes a picture half as large. If a side is odd, `width` or `height` says how it is rounded.
Picture Halve(const Picture& picture, int width, int height);

/// Reads a PNG file, even one that a stranger has sent. Throws std::runtime_error if it is anything else, damaged, or larger than
/// `maxSide` pixels in width or height.
Picture ReadPicture(std::string_view bytes, int maxSide = 4096);

/// Reads only the size of a PNG file, from its beginning. Throws like ReadPicture().
IVec2 ReadPictureSize(std::string_view bytes, int maxSide = 4096);

/// Gives the bytes of a PNG file.
std::string WritePng(const Picture& picture);
