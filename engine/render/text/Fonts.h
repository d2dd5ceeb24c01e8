#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/text/FontFace.h"

/// The faces that a text is written with: the font's own, and for letters that it lacks the one of their script.
class FontChain {
 public:
  /// "heading", which is always bold, or "body"; any other name means "body".
  static const FontChain& Of(std::string_view font, bool bold, bool italic);

  /// For the character between one written with `before` (none at the start) and `next` (0 at the end).
  /// None only on a machine without any font.
  FontFace* FaceFor(char32_t character, char32_t next, FontFace* before) const;
  /// Gives lines their height. None only on a machine without any font.
  FontFace* main() const { return m_own.empty() ? nullptr : m_own.front(); }
  /// Few fonts have italic letters; those of the others are slanted when they are drawn.
  bool Slants(const FontFace* face) const { return m_italic && (face != main() || !m_hasItalics); }

 private:
  FontChain(bool heading, bool bold, bool italic);
  FontFace* ForScript(char32_t character) const;

  std::vector<FontFace*> m_own;
  bool m_bold;
  bool m_italic;
  bool m_hasItalics;
};

/// "ja", "ko", "zh-Hant", …: Chinese characters have other forms in each. For texts that are set afterwards.
void SetTextLanguage(std::string language);
const std::string& TextLanguage();
