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
  /// Transparent.
  Picture(int w, int h) : width(w), height(h), pixels(size_t(w) * h * 4) {}

  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }
  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
  bool operator==(const Picture&) const = default;
};

/// About half as large, each pixel from four. `width` and `height` say how odd sides are rounded.
Picture Halve(const Picture& picture, int width, int height);

/// Reads a PNG file, from strangers too. Throws std::runtime_error for anything else, for a broken file, and,
/// before any memory is taken, for one with more pixels on a side than allowed.
Picture ReadPicture(std::string_view bytes, int maxSide = 4096);

/// What it would be as large as. Throws as well, but reads no further than the file's beginning.
IVec2 ReadPictureSize(std::string_view bytes, int maxSide = 4096);

/// The bytes of a PNG file.
std::string WritePng(const Picture& picture);
