#pragma once
#include <optional>
#include <vector>

/// Finds places for many small pictures in a large one, side by side as on shelves.
class ShelfPacker {
 public:
  explicit ShelfPacker(int side) : m_side(side) {}

  struct Place {
    int x, y;
  };
  /// Nothing if there is no room left.
  std::optional<Place> Add(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : m_shelves)
      if (shelf.height >= height && shelf.height <= height * 5 / 4 + 4 && m_side - shelf.used >= width)
        if (!best || shelf.height < best->height) best = &shelf;
    if (!best) {
      if (width > m_side || m_top + height > m_side) return {};
      best = &m_shelves.emplace_back(Shelf{m_top, height, 0});
      m_top += height;
    }
    best->used += width;
    return Place{best->used - width, best->y};
  }

 private:
  struct Shelf {
    int y, height, used;
  };
  int m_side;
  int m_top = 0;
  std::vector<Shelf> m_shelves;
};
