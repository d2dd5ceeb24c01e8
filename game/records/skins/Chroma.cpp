#include "game/records/skins/Chroma.h"

#include "engine/base/Log.h"

namespace {
constexpr Colour black{0, 0, 0, 1}, clear{0, 0, 0, 0};

Colour OptionOf(const std::array<ColorList, Chroma_v2::NUM_COLORS>& slots, int slot, int option, const char* operation) {
  if (slot < 0 || slot >= Chroma_v2::NUM_COLORS || slots[size_t(slot)].empty()) return black;
  const ColorList& colors = slots[size_t(slot)];
  if (option >= 0 && option < int(colors.size())) return colors[size_t(option)];
  LogError("Chroma - {} - Invalid selectedColorOption {}", operation, option);
  return colors[0];
}
}  // namespace

Colour Chroma::At(const ColorList& colors, int index) {
  if (index >= 0 && index < int(colors.size())) return colors[size_t(index)];
  return colors.empty() ? black : colors[0];
}

Colour Chroma::TopAt(const ColorList& colors, int index) {
  return index >= 0 && index < int(colors.size()) ? colors[size_t(index)] : clear;
}

Colour Chroma_v2::GetColor(int colorIndex, int selectedColorOption) const {
  return OptionOf(colors, colorIndex, selectedColorOption, "GetColor");
}
Colour Chroma_v2::GetColorTop(int colorIndex, int selectedColorOption) const {
  return OptionOf(colors_Top, colorIndex, selectedColorOption, "GetColorTop");
}

void ReadValue(JsonReader& reader, const Json& json, std::array<ColorList, Chroma_v2::NUM_COLORS>& out) {
  if (!json.IsList()) return reader.Expected("a list", json);
  for (size_t i = 0; i < std::min(out.size(), json.items().size()); i++)
    if (json[i].IsList() && !json[i].items().empty()) reader.ReadItem(i, json[i], out[i]);
}
