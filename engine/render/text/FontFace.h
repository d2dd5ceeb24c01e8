#pragma once
#include <memory>
#include <string>

struct hb_font_t;
struct FT_FaceRec_;

/// One face of a font file. Kept for the whole run once it was asked for.
class FontFace {
 public:
  /// By the name of a file in one of the system's font folders or the program's own: "NotoSans-Regular.ttf".
  /// None, with one line in the log, when it isn't there.
  static FontFace* Find(const std::string& file, int index = 0);
  /// Any font that the machine has, for a machine without the game's own. None if there is none at all.
  static FontFace* Any();

  FontFace(const FontFace&) = delete;
  ~FontFace();

  bool Has(char32_t character) const;
  /// Its letters are coloured pictures of one size.
  bool hasColours() const { return m_hasColours; }
  /// Shapes in the font's own units; divide by unitsPerEm.
  hb_font_t* shaper() const { return m_shaper; }
  float unitsPerEm() const { return m_unitsPerEm; }
  /// From the baseline up and down, for a size of 1.
  float ascent() const { return m_ascent; }
  float descent() const { return m_descent; }
  FT_FaceRec_* drawer() const { return m_drawer; }
  int number() const { return m_number; }

 private:
  FontFace() = default;
  static std::unique_ptr<FontFace> Open(const std::string& path, int index);

  FT_FaceRec_* m_drawer = nullptr;
  hb_font_t* m_shaper = nullptr;
  float m_unitsPerEm = 1000;
  float m_ascent = 1;
  float m_descent = 0.25f;
  int m_number = 0;
  bool m_hasColours = false;
};
