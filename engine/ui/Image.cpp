#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

namespace {
constexpr float referenceDensity = 100;

Vec2 BorderOf(const Sprite& sprite, int axis) {
  const Margins& border = sprite.border;
  return axis == 0 ? Vec2(border.left, border.right) : Vec2(border.bottom, border.top);
}

/// Which pixel of the picture shows at this distance from the beginning. Borders aren't stretched.
float PixelAt(float distance, float length, float pixels, Vec2 border, float pixelsPerUnit, bool tiled) {
  Vec2 edge = border / pixelsPerUnit;
  if (float both = edge.x + edge.y; both > length && both > 0) edge *= length / both;
  if (distance < edge.x) return distance / edge.x * border.x;
  if (distance > length - edge.y) return pixels - (length - distance) / edge.y * border.y;
  float inner = pixels - border.x - border.y;
  if (tiled) return inner > 0 ? border.x + std::fmod((distance - edge.x) * pixelsPerUnit, inner) : border.x;
  return border.x + (distance - edge.x) / (length - edge.x - edge.y) * inner;
}

/// Whether the picture's file can't be read. This is logged only once.
bool IsBroken(const Asset<Sprite>& sprite) {
  auto failed = [](auto& asset) { return asset.status() == AssetStatus::Failed; };
  if (!failed(sprite) && !(sprite && failed(sprite->texture))) return false;
  static std::set<std::string> told;
  std::string address = sprite ? sprite->texture.address() : sprite.address();
  std::string failure = sprite ? sprite->texture.failure() : sprite.failure();
  if (told.insert(address).second) LogError("picture {} can't be shown: {}", address, failure);
  return true;
}
}  // namespace

void Image::SetSprite(Asset<Sprite> sprite) {
  if (sprite == m_sprite) return;
  m_sprite = std::move(sprite);
  MarkChanged();
}

void Image::SetOverride(Asset<Sprite> sprite) {
  if (sprite == m_override) return;
  m_override = std::move(sprite);
  MarkChanged();
}

void Image::SetType(ImageType type) {
  if (type == m_type) return;
  m_type = type;
  MarkChanged();
}

void Image::SetFillAmount(float amount) {
  amount = Clamp01(amount);
  if (amount == m_fillAmount) return;
  m_fillAmount = amount;
  if (m_type == ImageType::Filled) MarkChanged();
}

void Image::SetFill(FillMethod method, int origin, bool clockwise) {
  m_fillMethod = method;
  m_fillOrigin = origin;
  m_fillClockwise = clockwise;
  MarkChanged();
}

void Image::SetKeepAspect(bool keep) {
  if (keep == m_keepAspect) return;
  m_keepAspect = keep;
  MarkChanged();
}

void Image::SetPixelScale(float scale) {
  if (scale == m_pixelScale) return;
  m_pixelScale = scale;
  MarkChanged();
}

float Image::PixelsPerUnit() const {
  float density = Shown() ? Shown()->density : referenceDensity;
  return m_pixelScale > 0 ? density / (referenceDensity * m_pixelScale) : density / referenceDensity;
}

void Image::SetNativeSize() {
  if (Shown()) object->NeedRect().SetSize(Shown()->size / PixelsPerUnit());
}

float Image::PreferredSize(int axis, float) {
  if (!Shown()) return 0;
  bool bordersOnly = m_type == ImageType::Sliced || m_type == ImageType::Tiled;
  Vec2 border = BorderOf(*Shown(), axis);
  return (bordersOnly ? border.x + border.y : Shown()->size[axis]) / PixelsPerUnit();
}

ImageLook Image::Look() const {
  return {m_type, PixelsPerUnit(), m_fillCentre, m_fillMethod, Clamp01(m_fillAmount), m_fillClockwise, m_fillOrigin};
}

void Image::Build(Shape& shape, const Area& area, float pixelsPerUnit) {
  if (Shown().status() == AssetStatus::Loading) return AskAgain();
  Colour colour = ShownColour();
  if (IsBroken(Shown())) colour = {0.5f, 0.5f, 0.5f, colour.a * 0.5f};
  bool keeps = m_keepAspect && Shown() && (m_type == ImageType::Simple || m_type == ImageType::Filled);
  ImageLook look = Look();
  look.screenPixels = pixelsPerUnit;
  AddImage(shape, Shown().Get(), keeps ? KeepAspect(area, Shown()->size, object->rect()->pivot()) : area, look, colour);
}

bool Image::IsHitAt(Vec2 point, const Area& area) const {
  const Sprite* sprite = Shown().Get();
  const Picture* picture = sprite && sprite->texture ? sprite->texture->picture() : nullptr;
  if (m_hitAlpha <= 0 || !picture) return m_hitAlpha <= 1;
  bool sliced = IsSliced(sprite, Look()) || m_type == ImageType::Tiled;
  Area shown = m_keepAspect && !sliced ? KeepAspect(area, sprite->size, object->rect()->pivot()) : area;
  IVec2 pixel;
  for (int axis = 0; axis < 2; axis++) {
    float distance = point[axis] - shown.corner()[axis], length = shown.size()[axis], pixels = sprite->size[axis];
    float at = sliced ? PixelAt(distance, length, pixels, BorderOf(*sprite, axis), PixelsPerUnit(), m_type == ImageType::Tiled)
                      : distance / length * pixels;
    pixel[axis] = int(at - (axis == 0 ? sprite->trimmed.left : sprite->trimmed.bottom));
    if (pixel[axis] < 0 || pixel[axis] >= sprite->visible[axis]) return false;
  }
  pixel += sprite->corner;
  return float(picture->At(pixel.x, pixel.y)[3]) / 255 >= m_hitAlpha;
}
