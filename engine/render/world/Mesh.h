#pragma once
#include <string>
#include <vector>

#include "engine/render/Gpu.h"
#include "engine/render/PicturePrint.h"
#include "engine/render/world/Box.h"

/// The shape of a thing in the world. It is read from a ".mesh" file, see MeshText.h, or made by code.
class Mesh {
 public:
  struct Corner {
    Vec3 place{0, 0, 0};
    Vec3 normal{0, 1, 0};
    Vec2 uv{0, 0};
    uint8_t colour[4] = {255, 255, 255, 255};
    Vec2 extra{0, 0};
    uint8_t bones[4] = {0, 0, 0, 0};  // up to four bones that move it, and how much each counts
    uint8_t weights[4] = {255, 0, 0, 0};
  };
  struct Bone {
    std::string name;
    int parent = -1;      // the index of the bone with which it moves, always an earlier one
    Vec3 place{0, 0, 0};  // where its joint is before anything moves
  };
  /// Triangles with the same material. They stand side by side in the list.
  struct Part {
    uint32_t first = 0, count = 0;  // which of the indices
  };

  std::string name;
  std::vector<Corner> corners;
  /// Three for each triangle, clockwise as seen from its front.
  std::vector<uint32_t> indices;
  std::vector<Part> parts;  // empty if all triangles have the same material
  std::vector<Bone> bones;  // at most 64

  /// Call this after changing the lists.
  void Changed();
  const Box& bounds() const { return m_bounds; }
  void AddTo(PicturePrint& print) const {
    print.Add(this);
    print.Add(m_changes);
  }
  /// Draws a part with the present shader.
  void Draw(size_t part) const;
  size_t partCount() const { return parts.empty() ? 1 : parts.size(); }

 private:
  void BringToCard() const;

  Box m_bounds;
  uint64_t m_changes = 0;
  mutable bool m_changed = true;
  mutable GpuName m_layout, m_corners, m_indices;
};
