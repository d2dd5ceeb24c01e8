#pragma once
#include <optional>

#include "game/records/skins/Chroma.h"

/// One of the random colour options that the backend has generated for a monster and a skin.
struct GeneratedChromaOption {
  int chromaIndex = 0;                                    // an index into the skin's list of chromas
  std::array<int, Chroma_v2::NUM_COLORS> colorIndices{};  // the colour chosen in each slot

  /// Reads a JSON list: the chroma's index, and up to twelve colour indices. Empty if the text is anything else.
  static std::optional<GeneratedChromaOption> FromText(std::string_view text);
  bool operator==(const GeneratedChromaOption&) const = default;
};

/// A skin's three options. Empty ones haven't been generated yet.
using GeneratedChromaOptions = std::array<std::optional<GeneratedChromaOption>, 3>;

/// The form in which the player's data stores them: the skin's id, and its options as texts.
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
