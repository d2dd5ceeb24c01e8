#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/canvas/Shape.h"

/// The base of everything that canvases draw. Its shape is built anew only when its look or its size changes.
class Graphic : public Component {
 public:
  const Colour& color() const { return m_color; }
  void SetColor(const Colour& color);
  /// A second colour, by which the first is multiplied. Controls use it to show whether they are pressed.
  void SetTint(const Colour& tint);

  /// Empty for the usual material of canvases.
  const Asset<Material>& material() const { return m_material.shared(); }
  void SetMaterial(Asset<Material> material);
  /// A material that may be changed, as no other graphic uses it. The first call makes it. Throws without a material.
  Material& OwnMaterial();

  /// Lets the shape be built anew. Call this after you have set a member by its name, as clips do.
  void MarkChanged();

  /// The size that it needs along an axis if it is so wide. Negative if any size will do.
  virtual float PreferredSize(int /*axis*/, float /*width*/) { return -1; }
  /// Whether a pointer at this point of its rectangle notices it.
  virtual bool IsHitAt(Vec2 /*localPoint*/, const Area& /*area*/) const { return true; }

 protected:
  /// Fills an empty shape. `pixelsPerUnit` says how large it is on the screen.
  virtual void Build(Shape& shape, const Area& area, float pixelsPerUnit) = 0;
  Colour ShownColour() const;
  /// Call this in Build() while a picture is still loading. Then Build() is called again in the next frame.
  void AskAgain() { m_askAgain = true; }

 private:
  friend class CanvasTree;
  friend class Canvases;
  /// The shape that it has now. Sets `askAgain` if it must be built again in the next frame.
  const Shape& ShapeFor(const Area& area, float pixelsPerUnit, bool grey, bool& askAgain);
  void BuildAll(const Area& area, float pixelsPerUnit, bool grey);

  Colour m_color;
  Colour m_tint;
  MaterialSlot m_material;
  Shape m_shape;
  Area m_builtArea;
  float m_builtScale = 0;
  float m_lastScale = 0;
  uint32_t m_builtGeneration = 0;
  bool m_stale = true;
  bool m_askAgain = false;
  bool m_grey = false;
  COMPONENT(Graphic, Component, NAMED(m_color, "color"))
};

/// Changes the shapes of the graphics on its object, each time when they have been built.
class VertexEffect : public Component {
 public:
  virtual void Modify(Shape& shape) = 0;
  void MarkChanged();
  COMPONENT(VertexEffect, Component)
};
