#pragma once
#include <optional>

#include "game/records/skins/Chroma.h"

/// One of the random colour options that the backend made for a monster and a skin.
struct GeneratedChromaOption {
  int chromaIndex = 0;                                    // which chroma of the skin
  std::array<int, Chroma_v2::NUM_COLORS> colorIndices{};  // the colour chosen in each slot

  /// From a JSON list of the chroma's index and up to twelve colour indices; none for anything else.
  static std::optional<GeneratedChromaOption> FromText(std::string_view text);
  bool operator==(const GeneratedChromaOption&) const = default;
};

/// A skin's three options; the backend may not have made all of them yet.
using GeneratedChromaOptions = std::array<std::optional<GeneratedChromaOption>, 3>;

/// How the player's data stores them: the skin's id and the texts of its options.
struct CompressedSkinGeneratedChromas {
  std::string S;
  std::vector<std::string> O;
  DESCRIBE(CompressedSkinGeneratedChromas, Nothing, FIELDS(S, O))
};

struct SkinGeneratedChromas {
  std::string skinId;
  GeneratedChromaOptions generatedChromaOptions;

  SkinGeneratedChromas() = default;
  explicit SkinGeneratedChromas(const CompressedSkinGeneratedChromas& compressed);
};
