#include "engine/render/Sprite.h"

Asset<Sprite> Sprite::Part(const Asset<Texture>& texture, IVec2 corner, IVec2 size, Vec2 pivot, float density) {
  auto sprite = std::make_shared<Sprite>();
  if (texture) sprite->name = texture->name;
  sprite->texture = texture;
  sprite->corner = corner;
  sprite->visible = size;
  sprite->size = size;
  sprite->pivot = pivot;
  sprite->density = density;
  return Asset<Sprite>::Of(std::move(sprite));
}

Asset<Sprite> Sprite::Of(const Asset<Texture>& texture, Vec2 pivot, float density) {
  return Part(texture, {0, 0}, texture ? texture->size() : IVec2(0), pivot, density);
}
