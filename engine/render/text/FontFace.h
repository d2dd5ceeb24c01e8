#pragma once
#include <memory>
#include <string>

struct hb_font_t;
struct FT_FaceRec_;

/// A font as it is in a file. Once loaded it stays until the program ends.
class FontFace {
 public:
  /// Finds the file, as "NotoSans-Regular.ttf", in the system's or the program's font folders. Null if it is missing, which is
  /// logged once.
  static FontFace* Find(const std::string& file, int index = 0);
  /// Any font of this machine, for when the game's are missing. Null if there is none.
  static FontFace* Any();

  FontFace(const FontFace&) = delete;
  ~FontFace();

  bool Has(char32_t character) const;
  /// Whether its letters are coloured pictures, as emoji are.
  bool hasColours() const { return m_hasColours; }
  /// The lengths that this gives must be divided by unitsPerEm.
  hb_font_t* shaper() const { return m_shaper; }
  float unitsPerEm() const { return m_unitsPerEm; }
  /// How far letters reach above and below the line on which they stand, for a size of 1.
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
