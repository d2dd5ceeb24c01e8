#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Material.h"
#include "engine/render/canvas/Shape.h"

/// Base of whatever a canvas draws. Its shape is kept until its look or its size changes.
class Graphic : public Component {
 public:
  const Colour& color() const { return m_color; }
  void SetColor(const Colour& color);
  /// Multiplied with the colour; controls show their state with it.
  void SetTint(const Colour& tint);

  /// None: the canvas's plain one.
  const Asset<Material>& material() const { return m_material.shared(); }
  void SetMaterial(Asset<Material> material);
  /// To be written to: from the first call on it is this graphic's alone. Throws without a material.
  Material& OwnMaterial();

  /// To be built anew before the next drawing. Whoever writes members by name calls this, or marks the object.
  void MarkChanged();

  /// The size it would like along an axis, when it has that width; below 0 it doesn't care.
  virtual float PreferredSize(int /*axis*/, float /*width*/) { return -1; }
  /// Whether a point of its rectangle meets it.
  virtual bool IsHitAt(Vec2 /*localPoint*/, const Area& /*area*/) const { return true; }

 protected:
  /// Fills an empty shape. `pixelsPerUnit` is how large it shows at the moment.
  virtual void Build(Shape& shape, const Area& area, float pixelsPerUnit) = 0;
  Colour ShownColour() const;
  /// From Build: something is still missing, so it is asked again in the next frame.
  void AskAgain() { m_askAgain = true; }

 private:
  friend class CanvasTree;
  friend class Canvases;
  /// What it shows now; `askAgain` is set when that isn't final.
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

/// Rewrites the corners of the graphics on its object, each time after they are built.
class VertexEffect : public Component {
 public:
  virtual void Modify(Shape& shape) = 0;
  void MarkChanged();
  COMPONENT(VertexEffect, Component)
};
