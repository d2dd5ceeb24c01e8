#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/canvas/Shape.h"

/// Turns points of an element into pixels of the canvas.
using Placing = glm::mat3x2;
Placing PlacingOf(const Matrix& matrix);

/// What one canvas shows, in few draw calls. Filled anew when anything on the canvas has changed, and kept otherwise,
/// so that drawing it again costs next to nothing. Filling needs no window: tests look at the batches and corners.
class DrawList {
 public:
  void Clear();
  /// Adds an element over all earlier ones. `opacity` is that of the groups above it.
  void Add(const Shape& shape, const Placing& placing, float opacity = 1, const Asset<Material>& material = {});

  /// Until PopClip() elements show only within this rectangle. `soft` says how far from each edge they begin to fade, in units:
  /// left, top, right, bottom. A rotated rectangle costs more, and nothing fades there.
  void PushClip(const Area& area, const Placing& placing, Vec4 soft = {0, 0, 0, 0});
  void PopClip();
  /// Until PopMask() elements show only where this shape is opaque. The shape itself isn't drawn.
  void PushMask(const Shape& shape, const Placing& placing);
  void PopMask();

  /// A draw call.
  struct Batch {
    enum class Kind : uint8_t { Picture, RaiseMask, LowerMask };
    Kind kind = Kind::Picture;
    uint8_t masks = 0;  // the number of masks that limit it
    uint32_t firstQuad = 0;
    uint32_t quadCount = 0;
    Asset<Texture> texture;  // empty for the Atlas
    Asset<Material> material;
  };
  const std::vector<Batch>& batches() const { return m_batches; }
  const std::vector<ShapeCorner>& corners() const { return m_corners; }

  void AddTo(PicturePrint& print) const;
  /// Draws everything into the present texture or window. `toTarget` turns the canvas's pixels into numbers from -1 to 1, see
  /// OverScreen().
  void Draw(const Matrix& toTarget) const;
  /// Gives `toTarget` for a canvas that covers the whole target.
  static Matrix OverScreen(IVec2 size);

 private:
  /// Elements are fully visible at `full`, and invisible at `gone`.
  struct SoftEdge {
    int axis;
    float gone, full;
  };
  struct Clip {
    Vec2 low, high;
    bool isMask;       // a rotated rectangle is a mask
    size_t softEdges;  // how many of m_softEdges count here: the first ones
  };
  uint32_t QuadCount() const { return uint32_t(m_corners.size() / 4); }
  void Append(const Shape& shape, const Placing& placing, float opacity);
  void ClipNewest(size_t firstCorner);
  void FadeNewest(size_t firstCorner, const SoftEdge& edge);
  void AddBatch(Batch batch);

  std::vector<ShapeCorner> m_corners;
  std::vector<Batch> m_batches;
  std::vector<Clip> m_clips;
  std::vector<SoftEdge> m_softEdges;  // those of all clips that are in force
  std::vector<Batch> m_masks;         // for each mask the draw call that removes it
  mutable bool m_changed = true;      // since the last Draw()
  mutable std::optional<PicturePrint> m_cornersPrint;
  mutable GpuName m_buffer;
  mutable GpuName m_layout;
};
