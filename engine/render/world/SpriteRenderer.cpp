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
  co_await sprite.Loaded();
  if (sprite == m_sprite) MakeParts();
}

void SpriteRenderer::MakeParts() {
  m_parts.clear();
  if (!m_sprite) return;
  m_parts.resize(m_sprite->parts.size());
  for (size_t i = 0; i < m_parts.size(); i++) MakePart(i);
}

/// Makes the object for a part, after that of its parent. If an object with this name is left from another picture, it is used
/// again.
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

/// `origin` is the pixel at the origin of the part's space.
void SpriteRenderer::AddPiece(const Matrix& toWorld, Vec2 origin, Vec2 place, Vec2 size, IVec2 corner) {
  const Sprite& sprite = *m_sprite;
  Vec2 texture = Vec2(sprite.texture->size());
  uint32_t colour = PackColour(color);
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

namespace {
/// Tells the shader in which row of the mask each map is.
void SetMaskRows(Properties& all, int maps) {
  static const PropertyId rows = PropertyIdOf("_MaskRows"), share = PropertyIdOf("_MaskShare");
  Vec4 row(-1);
  int count = 0;
  for (int map = 0; map < 4; map++)
    if (maps & 1 << map) row[map] = float(count++);
  all.Set(rows, row);
  all.Set(share, 1 / float(std::max(count, 1)));
}
}  // namespace

/// The material's own values and those of the picture. If the material names textures itself, these are used.
Properties SpriteRenderer::AllValues(const Material& material) const {
  static const PropertyId main = PropertyIdOf("_MainTex"), mask = PropertyIdOf("_colorMaskTexture"),
                          light = PropertyIdOf("_lightingTexture"), white = PropertyIdOf("_Flash");
  Properties all = values;
  all.Set(main, m_sprite->texture);
  if (flash > 0) all.Set(white, flash);
  if (m_sprite->mask && !material.Get("_colorMaskTexture").texture) {
    all.Set(mask, m_sprite->mask);
    if (m_sprite->maskMaps != 15) SetMaskRows(all, m_sprite->maskMaps);
  }
  if (m_sprite->light && !material.Get("_lightingTexture").texture) all.Set(light, m_sprite->light);
  return all;
}

void SpriteRenderer::AddTo(PicturePrint& print) {
  if (!m_sprite || !m_sprite->texture) return;
  const Material& material = *InUse();
  Properties all = AllValues(material);
  material.AddTo(print, &all);
  BuildCorners(material);
  print.Add(m_corners.data(), m_corners.size() * sizeof(FlatCorner));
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
