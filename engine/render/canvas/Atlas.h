#pragma once
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/render/Sprite.h"
#include "engine/render/canvas/ShelfPacker.h"

/// The one texture that canvases draw from: small pictures and letters side by side, so that a whole screen is few
/// draw calls. Filled with what is shown; emptied between two frames when it has grown too large.
class Atlas {
 public:
  static Atlas& Get();

  static constexpr int pageSide = 1024;
  struct Place {
    Vec2 low{0, 0}, high{0, 0};  // texture coordinates
    float page = 0;
  };

  /// Finds a picture's place, and copies it there if it is new. Null if the picture is too large or isn't in memory: then draw it
  /// from its own texture. `shown` is its size on the screen, if known. If that is much smaller, it gets a smaller copy, which
  /// looks smooth.
  const Place* Find(const Sprite& sprite, Vec2 shown = {0, 0});
  /// For elements without a picture.
  const Place& White() const { return m_white; }
  /// Copies a new picture in. The caller remembers the place for as long as the generation stays.
  Place Add(const Picture& picture);

  /// Another number after the atlas has been emptied. Then all places are wrong, and shapes must be built again.
  uint32_t generation() const { return m_generation; }
  /// Call this before the layout of each frame. It empties the atlas if that has grown too large.
  void BeginFrame();
  int pageCount() const { return int(m_pages.size()); }

  /// Its name on the card, with all that was added. Needs a window.
  uint32_t OnCard();

 private:
  Atlas() { Forget(); }
  void Forget();
  void Grow(int layers);

  struct Arrival {
    int x, y, page;
    Picture picture;
  };
  struct Key {
    uint64_t texture;
    IVec2 corner, size;
    int halvings;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const;
  };

  std::vector<ShelfPacker> m_pages;
  std::unordered_map<Key, Place, KeyHash> m_places;
  std::vector<Arrival> m_arrivals;  // not on the card yet
  Place m_white;
  uint32_t m_generation = 0;
  uint32_t m_context = 0;
  int m_enoughPages = 12;  // with more than these it is emptied
  int m_framesSinceForgotten = 0;
  GpuName m_card;
  int m_layers = 0;
};
