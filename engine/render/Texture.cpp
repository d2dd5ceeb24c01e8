#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <bit>
#include <cstring>

#include "engine/render/SpareTargets.h"

namespace {
uint64_t lastSerial = 0;
}  // namespace

std::vector<Picture> SmallerVersions(const Picture& picture) {
  std::vector<Picture> smaller;
  for (const Picture* last = &picture; last->width > 1 || last->height > 1; last = &smaller.back())
    smaller.push_back(Halve(*last, std::max(1, last->width / 2), std::max(1, last->height / 2)));
  return smaller;
}

Texture::Texture(Picture picture, std::string n, TextureLook look)
    : name(std::move(n)),
      m_picture(std::move(picture)),
      m_size(m_picture.width, m_picture.height),
      m_look(look),
      m_serial(++lastSerial) {}
Texture::Texture(IVec2 size, std::string n) : name(std::move(n)), m_size(size), m_serial(++lastSerial) {}
Texture::Texture(IVec2 size, std::function<Picture()> read, std::string n, TextureLook look)
    : name(std::move(n)), m_readFirst(std::move(read)), m_size(size), m_look(look), m_serial(++lastSerial) {}

namespace {
/// Makes textures sharper that are seen at an angle, if the graphics card can do so.
void SharpenSlanted() {
  constexpr GLenum mostSamples = 0x84FE;  // GL_TEXTURE_MAX_ANISOTROPY_EXT, which the headers of ES 3.0 don't have
  const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
  if (extensions && strstr(extensions, "GL_EXT_texture_filter_anisotropic")) glTexParameterf(GL_TEXTURE_2D, mostSamples, 4);
}
}  // namespace

Texture::~Texture() {
  if (IsTarget()) SpareTargets::Give({GpuKind::Texture, m_size, 1}, std::move(m_card));
}

void Texture::SendPixels() const {
  auto send = [](int level, const Picture& picture) {
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  };
  send(0, m_picture);
  if (!m_look.mipmaps) return;
  if (m_smaller.empty()) m_smaller = SmallerVersions(m_picture);
  for (size_t i = 0; i < m_smaller.size(); i++) send(int(i) + 1, m_smaller[i]);
  m_smaller = {};
}

void Texture::MakeMemory() const {
  if (m_card) return;
  bool isTarget = IsTarget();
  if (isTarget) m_card = SpareTargets::Take({GpuKind::Texture, m_size, 1});
  m_isFilled = isTarget;
  if (m_card) return;
  m_card = GpuName(GpuKind::Texture);
  glBindTexture(GL_TEXTURE_2D, *m_card);
  int levels = m_look.mipmaps ? std::bit_width(unsigned(std::max(m_size.x, m_size.y))) : 1;
  glTexStorage2D(GL_TEXTURE_2D, levels, m_look.flat ? GL_RGBA4 : GL_RGBA8, m_size.x, m_size.y);
  if (m_look.slanted) SharpenSlanted();

  GLint edge = m_look.repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  GLint smooth = m_look.smooth ? GL_LINEAR : GL_NEAREST;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, m_look.mipmaps ? GL_LINEAR_MIPMAP_LINEAR : smooth);
}

uint32_t Texture::OnCard() const {
  MakeMemory();
  if (m_isFilled) return *m_card;
  m_isFilled = true;
  glBindTexture(GL_TEXTURE_2D, *m_card);
  const Picture* known = picture();  // if it was loaded before there was a window, its pixels are read now
  if (!known && m_readAgain) m_picture = m_readAgain();
  SendPixels();
  if (m_readAgain) m_picture = {};
  return *m_card;
}

Asset<Texture> NewTexture(Picture picture, std::string name, TextureLook look) {
  return Asset<Texture>::Of(std::make_shared<Texture>(std::move(picture), std::move(name), look));
}

namespace {
Asset<Texture> OnePixel(uint8_t value, std::string name) {
  Picture pixel(1, 1);
  pixel.pixels = {value, value, value, 255};
  return NewTexture(std::move(pixel), std::move(name));
}
}  // namespace

Asset<Texture> WhiteTexture() {
  static const Asset<Texture> white = OnePixel(255, "white");
  return white;
}
Asset<Texture> BlackTexture() {
  static const Asset<Texture> black = OnePixel(0, "black");
  return black;
}
