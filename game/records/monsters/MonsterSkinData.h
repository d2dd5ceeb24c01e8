#pragma once
#include "engine/net/Wire.h"
#include "game/records/OptionalText.h"
#include "game/records/skins/GeneratedChroma.h"

struct MonsterData;

/// Which colour was chosen in each slot of a skin. On the wire the number of slots comes first.
struct ChosenColors : std::array<int, Chroma_v2::NUM_COLORS> {
  ChosenColors() : array{} {}
  ChosenColors(const array& indices) : array(indices) {}
};
void WriteValue(ByteWriter& writer, const ChosenColors& in);
void ReadValue(ByteReader& reader, ChosenColors& out);

/// How a monster looks: its skin, and the colour in each slot. Everything but SelectedChromaOption is sent to peers.
struct MonsterSkinData {
  OptionalText skinId;
  OptionalText monsterRaceId;
  int SelectedChromaOption = 0;  // 0 for the skin's own colours, or 1 to 3 for one of those generated for the monster
  int chromaIndex = 0;           // an index into the skin's list of chromas
  ChosenColors ColorIndices;

  MonsterSkinData() : MonsterSkinData("") {}
  explicit MonsterSkinData(OptionalText raceId, OptionalText skin = "")
      : skinId(std::move(skin)), monsterRaceId(std::move(raceId)) {}

  /// Uses the colours that the selected option has for this monster. If there are none, the skin's own colours are used.
  void ApplySelectedGeneratedChroma(const MonsterData& monsterData);
  /// Uses only the option's colours, not its chroma.
  void ApplyChromaOption(const GeneratedChromaOption& generatedChromaOption) {
    ColorIndices = generatedChromaOption.colorIndices;
  }
  /// Returns to the skin's own colours.
  void Reset();
  void ResetColorIndices() { ColorIndices.fill(0); }

  /// Compares only what can be seen, not which option was selected.
  bool operator==(const MonsterSkinData& other) const {
    return skinId == other.skinId && monsterRaceId == other.monsterRaceId && chromaIndex == other.chromaIndex &&
           ColorIndices == other.ColorIndices;
  }
  DESCRIBE(MonsterSkinData, Nothing, FIELDS(skinId, monsterRaceId, chromaIndex, ColorIndices))
};
