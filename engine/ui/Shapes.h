#pragma once
// The smaller graphics.
#include "engine/ui/Graphic.h"

/// Shows a texture or a part of it: what a camera draws, a photo, a pattern that moves.
class RawImage : public Graphic {
 public:
  void SetTexture(Asset<Texture> texture);
  /// The part of the texture that shows. The whole texture is 0,0,1,1. Beyond it the texture repeats, or its edge does.
  const Area& window() const { return m_window; }
  void SetWindow(const Area& window);

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  Asset<Texture> m_texture;
  Area m_window{0, 0, 1, 1};
  COMPONENT(RawImage, Graphic, NAMED(m_texture, "texture"))
};

/// An invisible area that pointers notice. It makes small things easy to touch, or keeps touches from what lies behind.
class HitArea : public Graphic {
 protected:
  void Build(Shape&, const Area&, float) override {}
  COMPONENT(HitArea, Graphic)
};

/// All objects below it show only within its rectangle, or within the opaque parts of its graphic. Pointers notice them only
/// there.
class Mask : public Component {
 public:
  static constexpr bool single = true;
  bool byShape() const { return m_byShape; }
  bool showsGraphic() const { return m_showsGraphic; }
  /// How far from each edge things begin to fade, in units: left, top, right, bottom. It has no effect with byShape.
  const Vec4& softEdges() const { return m_softEdges; }
  void SetSoftEdges(Vec4 units);

 private:
  bool m_byShape = false;
  bool m_showsGraphic = true;  // whether its own graphic is drawn, too
  Vec4 m_softEdges{0, 0, 0, 0};
  COMPONENT(Mask, Component, NAMED(m_byShape, "byShape") NAMED(m_showsGraphic, "showsGraphic") NAMED(m_softEdges, "softEdges"))
};
