#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/canvas/Shape.h"

/// From an element's units to its canvas's pixels: turn, scale and shift in the plane.
using Placing = glm::mat3x2;
Placing PlacingOf(const Matrix& matrix);

/// What one canvas shows, in few draw calls. Filled anew when anything on the canvas has changed, and kept otherwise,
/// so that drawing it again costs next to nothing. Filling needs no window: tests look at the batches and corners.
class DrawList {
 public:
  void Clear();
  /// On top of all before. `opacity` comes from what is above the element.
  void Add(const Shape& shape, const Placing& placing, float opacity = 1, const Asset<Material>& material = {});

  /// Until PopClip, only what lies in the rectangle shows. One that is turned costs more than an upright one, and has hard
  /// edges. `soft`: over how many units it fades out from the left, top, right and bottom; an inner clip keeps that of the outer
  /// one.
  void PushClip(const Area& area, const Placing& placing, Vec4 soft = {0, 0, 0, 0});
  void PopClip();
  /// Until PopMask, only what lies on the shape's opaque pixels shows. The shape itself isn't drawn.
  void PushMask(const Shape& shape, const Placing& placing);
  void PopMask();

  /// A draw call.
  struct Batch {
    enum class Kind : uint8_t { Picture, RaiseMask, LowerMask };
    Kind kind = Kind::Picture;
    uint8_t masks = 0;  // that cover it
    uint32_t firstQuad = 0;
    uint32_t quadCount = 0;
    Asset<Texture> texture;  // none: the atlas
    Asset<Material> material;
  };
  const std::vector<Batch>& batches() const { return m_batches; }
  const std::vector<ShapeCorner>& corners() const { return m_corners; }

  void AddTo(PicturePrint& print) const;
  /// Into what is drawn into now. `toTarget` takes the canvas's pixels to -1 … 1; see OverScreen().
  void Draw(const Matrix& toTarget) const;
  /// For a canvas that covers the target, with its lower left at 0, 0.
  static Matrix OverScreen(IVec2 size);

 private:
  /// Fades out from `full` to `gone`, along an axis.
  struct SoftEdge {
    int axis;
    float gone, full;
  };
  struct Clip {
    Vec2 low, high;
    bool isMask;       // it is turned, and works through a mask
    size_t softEdges;  // the first so many of the list's
  };
  uint32_t QuadCount() const { return uint32_t(m_corners.size() / 4); }
  void Append(const Shape& shape, const Placing& placing, float opacity);
  void ClipNewest(size_t firstCorner);
  void FadeNewest(size_t firstCorner, const SoftEdge& edge);
  void AddBatch(Batch batch);

  std::vector<ShapeCorner> m_corners;
  std::vector<Batch> m_batches;
  std::vector<Clip> m_clips;
  std::vector<SoftEdge> m_softEdges;  // of all clips
  std::vector<Batch> m_masks;         // what takes each of them back
  mutable bool m_changed = true;      // since it was last drawn
  mutable std::optional<PicturePrint> m_cornersPrint;
  mutable GpuName m_buffer;
  mutable GpuName m_layout;
};
