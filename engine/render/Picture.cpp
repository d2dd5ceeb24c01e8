#include "engine/render/Picture.h"

#include <algorithm>
#include <cstring>
#include <png.h>
#include <stdexcept>

namespace {
struct PngImage : png_image {
  PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }
  ~PngImage() { png_image_free(this); }
  void Check(int succeeded) const {
    if (!succeeded) throw std::runtime_error(std::string("no readable PNG picture: ") + message);
  }
};

/// Returns value × factor / 255, rounded.
uint8_t Scale(uint32_t value, uint32_t factor) {
  uint32_t product = value * factor + 128;
  return uint8_t((product + (product >> 8)) >> 8);
}

void MultiplyByOpacity(std::vector<uint8_t>& pixels) {
  for (size_t i = 0; i < pixels.size(); i += 4)
    if (uint8_t opacity = pixels[i + 3]; opacity != 255)
      for (size_t c = i; c < i + 3; c++) pixels[c] = Scale(pixels[c], opacity);
}

void DivideByOpacity(std::vector<uint8_t>& pixels) {
  for (size_t i = 0; i < pixels.size(); i += 4)
    if (uint32_t opacity = pixels[i + 3]; opacity != 255 && opacity != 0)
      for (size_t c = i; c < i + 3; c++) pixels[c] = uint8_t(std::min(255u, (pixels[c] * 255u + opacity / 2) / opacity));
}
}  // namespace

Picture Halve(const Picture& picture, int width, int height) {
  Picture half(width, height);
  uint8_t* pixel = half.pixels.data();
  for (int y = 0; y < height; y++) {
    const uint8_t* lower = picture.At(0, 2 * y);
    const uint8_t* upper = picture.At(0, std::min(2 * y + 1, picture.height - 1));
    for (int x = 0; x < width; x++) {
      int left = 8 * x, right = 4 * std::min(2 * x + 1, picture.width - 1);
      for (int i = 0; i < 4; i++)
        *pixel++ = uint8_t((lower[left + i] + lower[right + i] + upper[left + i] + upper[right + i] + 2) / 4);
    }
  }
  return half;
}

namespace {
void Begin(PngImage& image, std::string_view bytes, int maxSide) {
  image.Check(png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()));
  if (image.width > unsigned(maxSide) || image.height > unsigned(maxSide))
    throw std::runtime_error("a picture of " + std::to_string(image.width) + " x " + std::to_string(image.height) +
                             " pixels is too large");
}
}  // namespace

IVec2 ReadPictureSize(std::string_view bytes, int maxSide) {
  PngImage image;
  Begin(image, bytes, maxSide);
  return {int(image.width), int(image.height)};
}

Picture ReadPicture(std::string_view bytes, int maxSide) {
  PngImage image;
  Begin(image, bytes, maxSide);
  image.format = PNG_FORMAT_RGBA;
  Picture picture(int(image.width), int(image.height));
  int fromBottom = -picture.width * 4;
  image.Check(png_image_finish_read(&image, nullptr, picture.pixels.data(), fromBottom, nullptr));
  MultiplyByOpacity(picture.pixels);
  return picture;
}

std::string WritePng(const Picture& picture) {
  PngImage image;
  image.width = unsigned(picture.width);
  image.height = unsigned(picture.height);
  image.format = PNG_FORMAT_RGBA;
  std::vector<uint8_t> pixels = picture.pixels;
  DivideByOpacity(pixels);
  int fromBottom = -picture.width * 4;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), fromBottom, nullptr))
    throw std::runtime_error(std::string("cannot write a PNG picture: ") + image.message);
  bytes.resize(size);
  return bytes;
}
