#pragma once
#include "engine/render/world/Relief.h"
#include "engine/render/world/SpriteRenderer.h"

/// A picture that lies on the front of a mesh like a sticker, as a face on a head. Its object stands within the mesh at `ontoAt`,
/// and looks in the same direction.
class Decal : public SpriteRenderer {
 public:
  Asset<Mesh> onto;
  Vec3 ontoAt{0, 0, 0};

 protected:
  void Draw(const View& view) override;

 private:
  /// A part of the picture as it lies on the mesh. It is made anew when one of them has moved.
  struct Placed {
    bool shows;
    Matrix place;
    bool operator==(const Placed&) const = default;
  };
  std::vector<Placed> PlacesOfParts() const;
  void Build();
  void AddPiece(const Matrix& toOwn, Vec2 origin, Vec2 place, Vec2 size, IVec2 corner);

  std::shared_ptr<const Relief> m_relief;
  Asset<Mesh> m_laidOn;
  Asset<Sprite> m_built;
  std::vector<Placed> m_placed;
  Mesh m_mesh;
  COMPONENT(Decal, SpriteRenderer, FIELDS(onto, ontoAt))
};
