#pragma once
#include <unordered_map>

#include "engine/render/canvas/Atlas.h"
#include "engine/render/text/FontFace.h"

/// Where a letter lies in the Atlas, and where it stands on its line, in pixels.
struct LetterPicture {
  Atlas::Place place;
  Vec2 low{0, 0};
  Vec2 size{0, 0};  // 0 for a blank, which has no picture
};

/// How letters of one face are drawn.
struct LetterLook {
  FontFace* face;
  float pixels;  // the letters' size
  bool slanted = false;
  float outline = 0;  // how many pixels wide the outline is around the filled letter
};

/// Draws letters in their final size, and keeps them in the Atlas.
class LetterPictures {
 public:
  static LetterPictures& Get();

  /// All letters with one look. It is valid until the Atlas is emptied.
  class Set {
   public:
    /// `x` is where the letter begins. Small letters are drawn anew for each quarter of a pixel.
    const LetterPicture& Find(uint32_t glyph, float x);

   private:
    friend class LetterPictures;
    LetterLook m_look;
    int m_steps;  // into how many parts a pixel is divided for this
    std::unordered_map<uint32_t, LetterPicture> m_pictures;
  };
  Set& For(const LetterLook& look);

 private:
  std::unordered_map<uint64_t, Set> m_sets;
  uint32_t m_generation = 0;
};
