#pragma once
// The smaller graphics.
#include "engine/ui/Graphic.h"

/// Shows a texture, or a window of it that may move: whatever a camera draws, a photo, a running pattern.
class RawImage : public Graphic {
 public:
  const Asset<Texture>& texture() const { return m_texture; }
  void SetTexture(Asset<Texture> texture);
  /// From 0 to 1 in the texture; beyond that it repeats or shows its edge, as the texture says.
  const Area& window() const { return m_window; }
  void SetWindow(const Area& window);

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  Asset<Texture> m_texture;
  Area m_window{0, 0, 1, 1};
  COMPONENT(RawImage, Graphic, NAMED(m_texture, "texture"))
};

/// Draws nothing and is met by pointers: makes small things easy to touch, or keeps touches from what lies below.
class HitArea : public Graphic {
 protected:
  void Build(Shape&, const Area&, float) override {}
  COMPONENT(HitArea, Graphic)
};

/// Shows what lies below its object only within its rectangle, or within its graphic's opaque parts. Pointers too.
class Mask : public Component {
 public:
  static constexpr bool single = true;
  bool byShape() const { return m_byShape; }
  bool showsGraphic() const { return m_showsGraphic; }
  /// Over how many units it fades out at each edge: left, top, right, bottom. Not with byShape.
  const Vec4& softEdges() const { return m_softEdges; }
  void SetSoftEdges(Vec4 units);

 private:
  bool m_byShape = false;
  bool m_showsGraphic = true;  // the graphic on its own object is drawn as well
  Vec4 m_softEdges{0, 0, 0, 0};
  COMPONENT(Mask, Component, NAMED(m_byShape, "byShape") NAMED(m_showsGraphic, "showsGraphic") NAMED(m_softEdges, "softEdges"))
};
