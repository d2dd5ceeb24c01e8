#include "game/records/monsters/MonsterSkinData.h"

#include "game/records/monsters/MonsterData.h"

void MonsterSkinData::Reset() {
  SelectedChromaOption = chromaIndex = 0;
  ResetColorIndices();
}

void MonsterSkinData::ApplySelectedGeneratedChroma(const MonsterData& monsterData) {
  chromaIndex = 0;
  ResetColorIndices();
  auto options = monsterData.skinGeneratedChromas.find(skinId);
  if (options == monsterData.skinGeneratedChromas.end()) {
    SelectedChromaOption = 0;
    return;
  }
  if (SelectedChromaOption < 1 || SelectedChromaOption > int(options->second.size())) return;
  if (auto& option = options->second[size_t(SelectedChromaOption - 1)]) {
    chromaIndex = option->chromaIndex;
    ColorIndices = option->colorIndices;
  }
}

void WriteValue(ByteWriter& writer, const ChosenColors& in) { writer.Write(std::vector<int>(in.begin(), in.end())); }

void ReadValue(ByteReader& reader, ChosenColors& out) {
  auto indices = reader.Read<std::vector<int>>();
  if (indices.size() > out.size()) throw WireFailure("a skin with " + std::to_string(indices.size()) + " colours");
  out = {};
  std::ranges::copy(indices, out.begin());
}
