#include "engine/render/Sprite.h"

Asset<Sprite> Sprite::Of(const Asset<Texture>& texture, Vec2 pivot, float density) {
  auto sprite = std::make_shared<Sprite>();
  if (texture) {
    sprite->name = texture->name;
    sprite->visible = texture->size();
    sprite->size = sprite->visible;
  }
  sprite->texture = texture;
  sprite->pivot = pivot;
  sprite->density = density;
  return Asset<Sprite>::Of(std::move(sprite));
}
