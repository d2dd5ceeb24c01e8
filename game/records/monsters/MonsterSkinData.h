#pragma once
#include "engine/net/Wire.h"
#include "game/records/OptionalText.h"
#include "game/records/skins/GeneratedChroma.h"

struct MonsterData;

/// The colour chosen in each slot. On the wire their count goes before them.
struct ChosenColors : std::array<int, Chroma_v2::NUM_COLORS> {
  ChosenColors() : array{} {}
  ChosenColors(const array& indices) : array(indices) {}
};
void WriteValue(ByteWriter& writer, const ChosenColors& in);
void ReadValue(ByteReader& reader, ChosenColors& out);

/// The look that was chosen for a monster: a skin, and a colour in each of its slots. Peers aren't told the option.
struct MonsterSkinData {
  OptionalText skinId;
  OptionalText monsterRaceId;
  int SelectedChromaOption = 0;  // 0: the skin's own colours; 1 to 3: one of the monster's generated options
  int chromaIndex = 0;           // which chroma of the skin
  ChosenColors ColorIndices;

  MonsterSkinData() : MonsterSkinData("") {}
  explicit MonsterSkinData(OptionalText raceId, OptionalText skin = "")
      : skinId(std::move(skin)), monsterRaceId(std::move(raceId)) {}

  /// Takes chroma and colours from the monster's generated options, or the skin's own colours where there are none.
  void ApplySelectedGeneratedChroma(const MonsterData& monsterData);
  /// Takes only the colours.
  void ApplyChromaOption(const GeneratedChromaOption& generatedChromaOption) {
    ColorIndices = generatedChromaOption.colorIndices;
  }
  /// Back to the skin's own colours.
  void Reset();
  void ResetColorIndices() { ColorIndices.fill(0); }

  /// What is seen counts, not which option it came from.
  bool operator==(const MonsterSkinData& other) const {
    return skinId == other.skinId && monsterRaceId == other.monsterRaceId && chromaIndex == other.chromaIndex &&
           ColorIndices == other.ColorIndices;
  }
  DESCRIBE(MonsterSkinData, Nothing, FIELDS(skinId, monsterRaceId, chromaIndex, ColorIndices))
};
