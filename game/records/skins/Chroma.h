#pragma once
// Colour variants of a monster's skin. There are two generations of them.
#include <array>

#include "game/records/skins/ColourText.h"

enum class ChromaVersion { V1, V2 };
ENUM(ChromaVersion, V1, V2)

using ColorList = std::vector<Colour>;

/// The first generation has seven lists of colours to choose from.
struct Chroma {
  ColorList color1, color1_Top, color2, color2_Top, color3, color3_Top, color4;
  float probability = 1;
  std::string name;

  /// An index outside the list gives its first colour, and an empty list gives black.
  Colour GetColor1(int selectedColorIndex) const { return At(color1, selectedColorIndex); }
  Colour GetColor2(int selectedColorIndex) const { return At(color2, selectedColorIndex); }
  Colour GetColor3(int selectedColorIndex) const { return At(color3, selectedColorIndex); }
  Colour GetColor4(int selectedColorIndex) const { return At(color4, selectedColorIndex); }
  /// An index outside the list gives transparent black.
  Colour GetColor1_Top(int selectedColorIndex) const { return TopAt(color1_Top, selectedColorIndex); }
  Colour GetColor2_Top(int selectedColorIndex) const { return TopAt(color2_Top, selectedColorIndex); }
  Colour GetColor3_Top(int selectedColorIndex) const { return TopAt(color3_Top, selectedColorIndex); }

  bool operator==(const Chroma&) const = default;
  DESCRIBE(Chroma, Nothing, FIELDS(color1, color1_Top, color2, color2_Top, color3, color3_Top, color4, probability, name))

 private:
  static Colour At(const ColorList& colors, int index);
  static Colour TopAt(const ColorList& colors, int index);
};

/// The second generation has twelve slots with colours to choose from. The last four are gradients, and also have a top colour.
struct Chroma_v2 {
  static constexpr int NUM_COLORS = 12;
  static constexpr int NUM_GRADIENTS = 4;
  std::array<ColorList, NUM_COLORS> colors;
  std::array<ColorList, NUM_COLORS> colors_Top;
  float probability = 1;
  std::string name;

  static constexpr bool ColorIsGradient(int colorIndex) { return colorIndex >= NUM_COLORS - NUM_GRADIENTS; }
  /// An empty slot gives black. An option outside the list gives the first one, and the log reports an error.
  Colour GetColor(int colorIndex, int selectedColorOption) const;
  Colour GetColorTop(int colorIndex, int selectedColorOption) const;

  bool operator==(const Chroma_v2&) const = default;
  DESCRIBE(Chroma_v2, Nothing, FIELDS(colors, colors_Top, probability, name))
};
/// A slot whose list is empty or missing keeps its colours.
void ReadValue(JsonReader& reader, const Json& json, std::array<ColorList, Chroma_v2::NUM_COLORS>& out);
