#pragma once
#include "engine/objects/Object.h"
#include "engine/render/Sprite.h"
#include "engine/render/world/FlatDrawing.h"
#include "engine/render/world/Renderer.h"

/// Shows a picture in the world. If the picture has parts, each becomes an object below this one, so that clips can move it.
class SpriteRenderer : public Renderer {
 public:
  Colour color;
  float flash = 0;  // how white it is, from 0 to 1

  const Asset<Sprite>& sprite() const { return m_sprite; }
  void SetSprite(Asset<Sprite> sprite);
  /// The box in which all parts are before they move.
  Box bounds() const override;
  /// The same box in the object's own space.
  Box localBounds() const;

 protected:
  void OnCreate() override { MakeParts(); }
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;
  Asset<Material> StandardMaterial() const override;
  /// The objects of all parts, in the picture's order.
  const std::vector<Ref<Object>>& parts() const { return m_parts; }
  Properties AllValues(const Material& material) const;

 private:
  Task<> MakePartsOf(Asset<Sprite> sprite);
  void MakeParts();
  Object* MakePart(size_t index);
  void AddPiece(const Matrix& toWorld, Vec2 origin, Vec2 place, Vec2 size, IVec2 corner);
  void BuildCorners(const Material& material);

  Asset<Sprite> m_sprite;
  std::vector<Ref<Object>> m_parts;
  std::vector<FlatCorner> m_corners;
  COMPONENT(SpriteRenderer, Renderer, FIELDS(color, flash) NAMED(m_sprite, "sprite"))
};
