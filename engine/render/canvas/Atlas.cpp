#include "engine/render/canvas/Atlas.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <cstring>

namespace {
constexpr int largestSide = Atlas::pageSide / 2;
constexpr int usualPages = 13;  // one more than may be filled, as making the atlas larger during the game would take long

/// Copies a part of a picture.
Picture Cut(const Picture& from, IVec2 corner, IVec2 size) {
  Picture part(size.x, size.y);
  for (int y = 0; y < size.y; y++) memcpy(part.At(0, y), from.At(corner.x, corner.y + y), size_t(size.x) * 4);
  return part;
}

/// Repeats the pixels at the edges once. So neighbours in the atlas are never mixed in.
Picture WithEdge(const Picture& picture) {
  Picture result(picture.width + 2, picture.height + 2);
  for (int y = 0; y < result.height; y++) {
    const uint8_t* row = picture.At(0, std::clamp(y - 1, 0, picture.height - 1));
    memcpy(result.At(1, y), row, size_t(picture.width) * 4);
    memcpy(result.At(0, y), row, 4);
    memcpy(result.At(picture.width + 1, y), row + size_t(picture.width - 1) * 4, 4);
  }
  return result;
}

/// How many times a picture should be halved for this size on the screen.
int HalvingsFor(Vec2 size, Vec2 shown) {
  if (shown.x <= 0 || shown.y <= 0) return 0;
  float times = std::min(size.x / shown.x, size.y / shown.y);
  return std::clamp(int(std::log2(std::max(times, 1.f)) + 0.25f), 0, 4);
}
}  // namespace

Atlas& Atlas::Get() {
  static Atlas atlas;
  return atlas;
}

size_t Atlas::KeyHash::operator()(const Key& key) const {
  size_t hash = key.texture;
  for (int part : {key.corner.x, key.corner.y, key.size.x, key.size.y, key.halvings}) hash = hash * 1000003 + size_t(part);
  return hash;
}

void Atlas::Forget() {
  m_generation++;
  m_framesSinceForgotten = 0;
  m_context = Gpu::Context();
  m_pages.clear();
  m_places.clear();
  m_arrivals.clear();
  Picture white(2, 2);
  std::ranges::fill(white.pixels, 255);
  m_white = Add(white);
}

void Atlas::BeginFrame() {
  m_framesSinceForgotten++;
  bool full = pageCount() > m_enoughPages, isGone = m_context != Gpu::Context();
  if (full && !isGone && m_framesSinceForgotten < 5)
    m_enoughPages *= 2;  // a single screen needs more than there is
  else if (full || isGone)
    Forget();
}

const Atlas::Place* Atlas::Find(const Sprite& sprite, Vec2 shown) {
  const Texture* texture = sprite.texture.Get();
  if (!texture || !texture->HasPicture() || std::min(sprite.visible.x, sprite.visible.y) <= 0) return nullptr;
  int halvings = HalvingsFor(sprite.size, shown);
  if (std::max(sprite.visible.x, sprite.visible.y) >> halvings > largestSide) return nullptr;
  Key key{texture->serial(), sprite.corner, sprite.visible, halvings};
  auto known = m_places.find(key);
  if (known != m_places.end()) return &known->second;

  bool isSeen = m_context != 0;  // without a window, only its place is needed
  Picture picture =
      isSeen ? Cut(*texture->picture(), sprite.corner, sprite.visible) : Picture(sprite.visible.x, sprite.visible.y);
  for (int i = 0; i < halvings; i++) picture = Halve(picture, (picture.width + 1) / 2, (picture.height + 1) / 2);
  Place place = Add(WithEdge(picture));
  place.high = place.low + Vec2(sprite.visible) / float(pageSide << halvings);  // if its size is odd, the last pixels are halves
  return &m_places.emplace(key, place).first->second;
}

Atlas::Place Atlas::Add(const Picture& picture) {
  std::optional<ShelfPacker::Place> place;
  size_t page = 0;
  for (; page < m_pages.size() && !place; page++) place = m_pages[page].Add(picture.width, picture.height);
  if (!place) {
    place = m_pages.emplace_back(pageSide).Add(picture.width, picture.height);
    page++;
  }
  if (m_context) m_arrivals.push_back({place->x, place->y, int(page) - 1, picture});
  Vec2 corner(float(place->x + 1), float(place->y + 1)), size(float(picture.width - 2), float(picture.height - 2));
  return {corner / float(pageSide), (corner + size) / float(pageSide), float(page - 1)};
}

void Atlas::Grow(int layers) {
  GpuName larger(GpuKind::Texture);
  glBindTexture(GL_TEXTURE_2D_ARRAY, *larger);
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, pageSide, pageSide, layers);
  for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
  for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D_ARRAY, wrap, GL_CLAMP_TO_EDGE);
  if (m_card) {
    GLint before = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &before);
    GpuName reader(GpuKind::Framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, *reader);
    for (int layer = 0; layer < m_layers; layer++) {
      glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, *m_card, 0, layer);
      glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, pageSide, pageSide);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, GLuint(before));
  }
  m_card = std::move(larger);
  m_layers = layers;
}

uint32_t Atlas::OnCard() {
  if (!m_card) m_layers = 0;
  if (m_layers < pageCount()) Grow(std::max({2 * m_layers, pageCount(), usualPages}));
  if (!m_arrivals.empty()) glBindTexture(GL_TEXTURE_2D_ARRAY, *m_card);
  for (const Arrival& arrival : m_arrivals)
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, arrival.x, arrival.y, arrival.page, arrival.picture.width, arrival.picture.height, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, arrival.picture.pixels.data());
  m_arrivals.clear();
  return *m_card;
}
