#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/text/FontFace.h"

/// The fonts that a text needs: its own one, and others for letters that this lacks.
class FontChain {
 public:
  /// The name is "heading", which is always bold, or "body". Any other means "body".
  static const FontChain& Of(std::string_view font, bool bold, bool italic);

  /// Chooses the font of a character. `before` is the font of the one before it, or null; `next` is the one after it, or 0. Null
  /// only if the machine has no fonts.
  FontFace* FaceFor(char32_t character, char32_t next, FontFace* before) const;
  /// The font that decides how high lines are. Null only if the machine has no fonts.
  FontFace* main() const { return m_own.empty() ? nullptr : m_own.front(); }
  /// Whether letters must be slanted when they are drawn, as the font has no italic ones.
  bool Slants(const FontFace* face) const { return m_italic && (face != main() || !m_hasItalics); }

 private:
  FontChain(bool heading, bool bold, bool italic);
  FontFace* ForScript(char32_t character) const;

  std::vector<FontFace*> m_own;
  bool m_bold;
  bool m_italic;
  bool m_hasItalics;
};

/// Sets the language of all later texts, as "ja", "ko" or "zh-Hant": Chinese characters look different in each.
void SetTextLanguage(std::string language);
const std::string& TextLanguage();
