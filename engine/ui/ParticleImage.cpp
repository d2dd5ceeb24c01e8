/*
 * Turns the living particles of the Particles beside it into a canvas shape. OnCreate switches
 * them to canvas and local mode, OnLateUpdate asks for a new shape while some live, and Build
 * joins their corners with the texture area of their sprite. Without a Particles component the
 * shape stays empty.
 */
#include "engine/ui/ParticleImage.h"

#include "engine/objects/Object.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/render/world/Particles.h"

void ParticleImage::OnCreate() {
  object->hit = false;  // particles must not keep touches from what lies behind
  if (Particles* particles = object->Get<Particles>()) particles->onCanvas = particles->local = true;
}

void ParticleImage::OnLateUpdate(float) {
  Particles* particles = object->Get<Particles>();
  bool shows = particles && !particles->live().empty();
  // The exchange also marks the frame after the last particle has gone, or its shape would stay.
  if (std::exchange(m_showed, shows) || shows) MarkChanged();
}

void ParticleImage::Build(Shape& shape, const Area&, float pixelsPerUnit) {
  Particles* particles = object->Get<Particles>();
  if (!particles || particles->live().empty()) return;
  const Sprite* sprite = particles->sprite.Get();
  Atlas::Place source = Atlas::Get().White();
  if (sprite && sprite->texture) {
    // The longer side gets the largest diameter: 64 × 32 at diameter 20 and 2 pixels per unit
    // gives 40 × 20.
    Vec2 shown = sprite->size * (particles->diameter.max * pixelsPerUnit / std::max(sprite->size.x, sprite->size.y));
    if (const Atlas::Place* place = Atlas::Get().Find(*sprite, shown)) {
      source = *place;
    } else {
      // Without a place in the atlas the sprite's own texture serves, so pixels become shares of
      // its size.
      Vec2 size = sprite->texture->size();
      source = {Vec2(sprite->corner) / size, Vec2(sprite->corner + sprite->visible) / size, 0};
      shape.texture = sprite->texture;
    }
  }
  Vec2 corners[] = {source.low, {source.low.x, source.high.y}, source.high, {source.high.x, source.low.y}};
  const std::vector<FlatCorner>& flying = particles->CornersFor(View());
  shape.sharpEdges = false;
  shape.corners.reserve(flying.size());
  for (size_t i = 0; i < flying.size(); i++) {
    // The lowest byte is red, the highest is alpha.
    uint32_t packed = flying[i].colour;
    ShapeCorner& corner = shape.corners.emplace_back();
    corner.place = Vec2(flying[i].place);
    corner.uv = corners[i % 4];
    corner.page = source.page;
    corner.colour.r = uint8_t(packed), corner.colour.g = uint8_t(packed >> 8);
    corner.colour.b = uint8_t(packed >> 16), corner.colour.a = uint8_t(packed >> 24);
  }
}
