#pragma once
#include <unordered_map>

#include "engine/render/canvas/Atlas.h"
#include "engine/render/text/FontFace.h"

/// A letter's picture in the atlas, with its place on the baseline, in pixels.
struct LetterPicture {
  Atlas::Place place;
  Vec2 low{0, 0};
  Vec2 size{0, 0};  // 0 for a blank
};

/// How letters of one face are drawn.
struct LetterLook {
  FontFace* face;
  float pixels;  // the size
  bool slanted = false;
  float outline = 0;  // pixels around the letter; the letter itself is filled too
};

/// Draws letters at their final size, each once for as long as the atlas keeps it.
class LetterPictures {
 public:
  static LetterPictures& Get();

  /// Letters of one look, for quick access while a text is built. Valid until the atlas is emptied.
  class Set {
   public:
    /// `x`: where it stands; letters are drawn for quarters of a pixel while they are small.
    const LetterPicture& Find(uint32_t glyph, float x);

   private:
    friend class LetterPictures;
    LetterLook m_look;
    int m_steps;  // parts of a pixel
    std::unordered_map<uint32_t, LetterPicture> m_pictures;
  };
  Set& For(const LetterLook& look);

 private:
  std::unordered_map<uint64_t, Set> m_sets;
  uint32_t m_generation = 0;
};
