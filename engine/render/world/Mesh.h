#pragma once
#include <string>
#include <vector>

#include "engine/render/Gpu.h"
#include "engine/render/PicturePrint.h"
#include "engine/render/world/Box.h"

/// A shape in the world: read from a ".mesh" text (MeshText.h), or made by code, which fills the lists and hands it on.
class Mesh {
 public:
  struct Corner {
    Vec3 place{0, 0, 0};
    Vec3 normal{0, 1, 0};
    Vec2 uv{0, 0};
    uint8_t colour[4] = {255, 255, 255, 255};
    Vec2 extra{0, 0};
    uint8_t bones[4] = {0, 0, 0, 0};  // that move it, and their shares
    uint8_t weights[4] = {255, 0, 0, 0};
  };
  struct Bone {
    std::string name;
    int parent = -1;      // always before it
    Vec3 place{0, 0, 0};  // its joint at rest
  };
  /// Triangles that share a material: all with that slot stand side by side.
  struct Part {
    uint32_t first = 0, count = 0;  // of the indices
  };

  std::string name;
  std::vector<Corner> corners;
  /// Three a triangle; seen from its front they go clockwise.
  std::vector<uint32_t> indices;
  std::vector<Part> parts;  // none: all in one
  std::vector<Bone> bones;  // at most 64

  /// After the lists have changed.
  void Changed();
  const Box& bounds() const { return m_bounds; }
  void AddTo(PicturePrint& print) const {
    print.Add(this);
    print.Add(m_changes);
  }
  /// For drawing code, with a program in use.
  void Draw(size_t part) const;
  size_t partCount() const { return parts.empty() ? 1 : parts.size(); }

 private:
  void BringToCard() const;

  Box m_bounds;
  uint64_t m_changes = 0;
  mutable bool m_changed = true;
  mutable GpuName m_layout, m_corners, m_indices;
};
