#include "game/records/skins/GeneratedChroma.h"

#include "engine/base/Log.h"

std::optional<GeneratedChromaOption> GeneratedChromaOption::FromText(std::string_view text) {
  std::vector<int> numbers;
  Findings wrong = ReadJson(text, numbers);
  if (!wrong.Empty() || numbers.empty() || numbers.size() > 1 + Chroma_v2::NUM_COLORS) return {};
  GeneratedChromaOption option;
  option.chromaIndex = numbers[0];
  std::copy(numbers.begin() + 1, numbers.end(), option.colorIndices.begin());
  return option;
}

SkinGeneratedChromas::SkinGeneratedChromas(const CompressedSkinGeneratedChromas& compressed) : skinId(compressed.S) {
  if (compressed.O.size() != generatedChromaOptions.size())
    LogError("SkinGeneratedChromas parse error: the list read from JSON doesn't have 3 entries");
  for (size_t i = 0; i < std::min(compressed.O.size(), generatedChromaOptions.size()); i++) {
    if (compressed.O[i].empty()) continue;
    generatedChromaOptions[i] = GeneratedChromaOption::FromText(compressed.O[i]);
    if (!generatedChromaOptions[i]) LogWarning("Skin {}: the colour option \"{}\" can't be read", skinId, compressed.O[i]);
  }
}
