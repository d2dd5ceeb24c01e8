#include "engine/render/world/SpriteRenderer.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/objects/World.h"
#include "engine/render/world/WorldShader.h"

Asset<Material> SpriteRenderer::StandardMaterial() const { return WorldMaterials::Picture(); }

void SpriteRenderer::SetSprite(Asset<Sprite> sprite) {
  if (sprite == m_sprite) return;
  m_sprite = sprite;
  if (sprite.status() == AssetStatus::Loading)
    MakePartsOf(sprite).Forget();
  else
    MakeParts();
}

Task<> SpriteRenderer::MakePartsOf(Asset<Sprite> sprite) {
  Task<> loaded = sprite.Loaded();
  co_await loaded;
  if (sprite == m_sprite) MakeParts();
}

void SpriteRenderer::MakeParts() {
  m_parts.clear();
  if (!m_sprite) return;
  m_parts.resize(m_sprite->parts.size());
  for (size_t i = 0; i < m_parts.size(); i++) MakePart(i);
}

/// The parent's comes first. An object that is there already, from another picture, takes the new one's place.
Object* SpriteRenderer::MakePart(size_t index) {
  if (m_parts[index]) return m_parts[index].Get();
  const Sprite& sprite = *m_sprite;
  const SpritePart& part = sprite.parts[index];
  Object* parent = part.parent < 0 ? object : MakePart(size_t(part.parent));
  Vec2 origin = part.parent < 0 ? sprite.size * sprite.pivot : sprite.parts[size_t(part.parent)].joint;
  Object* made = parent->Child(part.name);
  if (!made) made = world().Create(part.name, parent).Get();
  made->transform.SetLocalPosition(Vec3((part.joint - origin) / sprite.density, 0));
  if (part.hidden) made->SetActive(false);
  m_parts[index] = made;
  return made;
}

Box SpriteRenderer::localBounds() const {
  Box box;
  if (!m_sprite) return box;
  const Sprite& sprite = *m_sprite;
  Vec2 origin = sprite.size * sprite.pivot;
  auto add = [&](Vec2 place, Vec2 size) {
    box.Add(Vec3((place - origin) / sprite.density, 0));
    box.Add(Vec3((place + size - origin) / sprite.density, 0));
  };
  for (const SpritePart& part : sprite.parts)
    if (!part.hidden && part.size.x > 0) add(part.place, part.size);
  if (sprite.parts.empty()) add({sprite.trimmed.left, sprite.trimmed.bottom}, sprite.visible);
  return box;
}

Box SpriteRenderer::bounds() const { return localBounds().In(object->transform.WorldMatrix()); }

namespace {
constexpr int heightsAcross = 128;
constexpr float heightsReach = 0.32f;
}  // namespace

/// How far the mesh stands out before the object's place, from straight ahead.
void SpriteRenderer::MeasureHeights() {
  m_heights.assign(heightsAcross * heightsAcross, -1e3f);
  uint32_t end = onto->parts.empty() ? uint32_t(onto->indices.size()) : onto->parts[0].count;
  for (uint32_t i = 0; i + 2 < end; i += 3) {
    Vec3 a = onto->corners[onto->indices[i]].place - ontoAt, b = onto->corners[onto->indices[i + 1]].place - ontoAt,
         c = onto->corners[onto->indices[i + 2]].place - ontoAt;
    auto cell = [](float at) { return (at / heightsReach + 1) / 2 * (heightsAcross - 1); };
    int left = int(std::ceil(cell(std::min({a.x, b.x, c.x})))), right = int(cell(std::max({a.x, b.x, c.x})));
    int low = int(std::ceil(cell(std::min({a.y, b.y, c.y})))), high = int(cell(std::max({a.y, b.y, c.y})));
    float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    if (std::abs(area) < 1e-12f) continue;
    for (int y = std::max(low, 0); y <= std::min(high, heightsAcross - 1); y++)
      for (int x = std::max(left, 0); x <= std::min(right, heightsAcross - 1); x++) {
        float px = (float(x) / (heightsAcross - 1) * 2 - 1) * heightsReach,
              py = (float(y) / (heightsAcross - 1) * 2 - 1) * heightsReach;
        float u = ((px - a.x) * (c.y - a.y) - (c.x - a.x) * (py - a.y)) / area,
              v = ((b.x - a.x) * (py - a.y) - (px - a.x) * (b.y - a.y)) / area;
        if (u < -1e-3f || v < -1e-3f || u + v > 1.002f) continue;
        float& height = m_heights[size_t(y * heightsAcross + x)];
        height = std::max(height, a.z + (b.z - a.z) * u + (c.z - a.z) * v);
      }
  }
  for (float& height : m_heights) height = std::max(height, 0.f);  // beyond the rim it stands still
}

float SpriteRenderer::HeightAt(Vec2 place) const {
  Vec2 at = glm::clamp((place / heightsReach + 1.f) / 2.f * float(heightsAcross - 1), Vec2(0), Vec2(heightsAcross - 1.01f));
  int x = int(at.x), y = int(at.y);
  auto height = [&](int a, int b) { return m_heights[size_t((y + b) * heightsAcross + x + a)]; };
  return glm::mix(glm::mix(height(0, 0), height(1, 0), at.x - float(x)), glm::mix(height(0, 1), height(1, 1), at.x - float(x)),
                  at.y - float(y));
}

/// `origin`: the pixel that stands on the space's own origin.
void SpriteRenderer::AddPiece(const Matrix& toWorld, Vec2 origin, Vec2 place, Vec2 size, IVec2 corner) {
  const Sprite& sprite = *m_sprite;
  Vec2 texture = Vec2(sprite.texture->size());
  uint32_t colour = PackColour(color);
  if (onto) {
    if (m_heights.empty()) MeasureHeights();
    Matrix own = object->transform.WorldMatrix(), flat = glm::inverse(own) * toWorld;
    constexpr int pieces = 20;
    auto corner3 = [&](int x, int y) {
      Vec2 at(float(x) / pieces, float(y) / pieces), pixel = place + size * at;
      Vec3 on = Vec3(flat * Vec4((pixel - origin) / sprite.density, 0, 1));
      on.z = -HeightAt({-on.x, on.y}) - 0.005f;
      m_corners.push_back({Vec3(own * Vec4(on, 1)), (Vec2(corner) + size * at) / texture, colour, pixel / sprite.size});
    };
    for (int y = 0; y < pieces; y++)
      for (int x = 0; x < pieces; x++) corner3(x, y), corner3(x, y + 1), corner3(x + 1, y + 1), corner3(x + 1, y);
    return;
  }
  for (Vec2 at : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
    Vec2 pixel = place + size * at;
    m_corners.push_back({Vec3(toWorld * Vec4((pixel - origin) / sprite.density, 0, 1)), (Vec2(corner) + size * at) / texture,
                         colour, pixel / sprite.size});
  }
}

void SpriteRenderer::BuildCorners(const Material& material) {
  static const PropertyId flip = PropertyIdOf("_Flip");
  m_corners.clear();
  const Sprite& sprite = *m_sprite;
  Matrix toWorld = object->transform.WorldMatrix(), mirror(1);
  if (material.shader()->Find(flip) && material.Get("_Flip").number.x < 0)
    mirror = toWorld * glm::scale(Matrix(1), Vec3(-1, 1, 1)) * glm::inverse(toWorld);
  if (sprite.parts.empty())
    return AddPiece(mirror * toWorld, sprite.size * sprite.pivot, {sprite.trimmed.left, sprite.trimmed.bottom}, sprite.visible,
                    sprite.corner);
  for (size_t i = 0; i < m_parts.size() && i < sprite.parts.size(); i++) {
    const SpritePart& part = sprite.parts[i];
    if (const Object* placed = m_parts[i].Get(); placed && placed->IsActive() && part.size.x > 0)
      AddPiece(mirror * placed->transform.WorldMatrix(), part.joint, part.place, part.size, part.corner);
  }
}

/// The picture brings its textures along, unless the material names others.
Properties SpriteRenderer::AllValues(const Material& material) const {
  static const PropertyId main = PropertyIdOf("_MainTex"), mask = PropertyIdOf("_colorMaskTexture"),
                          light = PropertyIdOf("_lightingTexture"), white = PropertyIdOf("_Flash");
  Properties all = values;
  all.Set(main, m_sprite->texture);
  if (flash > 0) all.Set(white, flash);
  if (m_sprite->mask && !material.Get("_colorMaskTexture").texture) all.Set(mask, m_sprite->mask);
  if (m_sprite->light && !material.Get("_lightingTexture").texture) all.Set(light, m_sprite->light);
  return all;
}

void SpriteRenderer::Draw(const View& view) {
  if (!m_sprite || !m_sprite->texture) return;
  const Material& material = *InUse();
  BuildCorners(material);
  Properties all = AllValues(material);
  static const PropertyId outline = PropertyIdOf("_OutlineBlend");
  const PropertyValue* own = values.Find(outline);
  if (material.shader()->Find(outline) && (own ? *own : material.Get("_OutlineBlend")).number.x > 0)
    DrawFlat(m_corners, material, all, -view.forward, "OUTLINE");  // below all parts
  DrawFlat(m_corners, material, all, -view.forward);
}
