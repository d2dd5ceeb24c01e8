#include <numeric>

#include "engine/base/Random.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "localworld/lessons/Lessons.h"
#include "localworld/monsters/LocalMonsters.h"

namespace {
/// The skin with this id. Null if it has no colours to choose from for this monster.
const FamilySkinDef* SkinToColour(const MonsterData& monster, const std::string& id) {
  Asset<FamilySkinDef> family = FindSkin(id);
  if (!family) return nullptr;
  auto skin = family->SkinDefs.find(monster.monsterRaceID.text());
  return skin != family->SkinDefs.end() && skin->second.Customizable() ? &*family : nullptr;
}

/// Picks a palette at random, by its probability, and then a colour for each slot.
GeneratedChromaOption Draw(const std::vector<Chroma_v2>& palettes) {
  float sum = 0;
  for (const Chroma_v2& palette : palettes) sum += palette.probability;
  float roll = Random().Float(0, sum);
  GeneratedChromaOption drawn;
  while (drawn.chromaIndex + 1 < int(palettes.size()) && roll >= palettes[size_t(drawn.chromaIndex)].probability)
    roll -= palettes[size_t(drawn.chromaIndex++)].probability;
  for (size_t slot = 0; slot < drawn.colorIndices.size(); slot++)
    if (int count = int(palettes[size_t(drawn.chromaIndex)].colors[slot].size()); count > 1)
      drawn.colorIndices[slot] = Random().Whole(0, count - 1);
  return drawn;
}

/// Picks new colours. If possible, they are of a palette that the monster doesn't have yet, as colours of the same one look
/// alike. Empty if only known ones come up, because the skin has hardly any.
std::optional<GeneratedChromaOption> DrawNew(const std::vector<Chroma_v2>& palettes, const GeneratedChromaOptions& known) {
  constexpr int mostTries = 200;
  std::optional<GeneratedChromaOption> alike;
  for (int i = 0; i < mostTries && !palettes.empty(); i++) {
    GeneratedChromaOption drawn = Draw(palettes);
    if (drawn == GeneratedChromaOption() || std::ranges::count(known, drawn) > 0) continue;
    bool isAlike = std::ranges::any_of(known, [&](auto& each) { return each && each->chromaIndex == drawn.chromaIndex; });
    if (!isAlike) return drawn;
    alike = drawn;
  }
  return alike;
}

std::string TextOf(const GeneratedChromaOption& option) {
  std::vector<int> numbers{option.chromaIndex};
  numbers.insert(numbers.end(), option.colorIndices.begin(), option.colorIndices.end());
  return WriteJson(numbers).Text();
}

/// Writes the colours into the monster's item: a numbered entry for each skin.
void Store(ItemInstanceData& item, const MonsterData& monster) {
  int number = 0;
  for (auto& [skin, options] : monster.skinGeneratedChromas) {
    CompressedSkinGeneratedChromas entry{skin, {}};
    for (auto& option : options) entry.O.push_back(option ? TextOf(*option) : "");
    item.CustomData["skinGenChroma" + std::to_string(++number)] = WriteJson(entry).Text();
  }
}
}  // namespace

/// Gives a monster new colours for a skin, in one of its three places. It costs rainbow stones. The colours are never those that
/// it already has.
Json ReRollSkinColor(FunctionCall& call) {
  LocalMonster monster = MonsterIn(call);
  if (!monster) return Refused("the player has no such monster");
  const FamilySkinDef* skin = SkinToColour(*monster.data, call.argument["skinId"].AsText());
  if (!skin || !OwnsSkin(call.player, *skin)) return Refused("it has no such skin to colour");
  GeneratedChromaOptions& options = monster.data->skinGeneratedChromas[skin->Id];
  int64_t place = call.argument["optionIndex"].AsWhole().value_or(0) - 1;
  if (place < 0 || place >= int64_t(options.size())) return Refused("there is no such place for colours");
  std::optional<GeneratedChromaOption> drawn =
      DrawNew(skin->SkinDefs.find(monster.data->monsterRaceID.text())->second.Chromas_v2, options);
  if (!drawn) return Refused("there are no other colours");
  if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, skin->ColorReRollPrice))
    return Refused("there aren't enough rainbow stones");
  options[size_t(place)] = drawn;
  Store(*monster.item, *monster.data);
  ApplyDeed(call.backend, call.player, Deed::Recolor);
  return Granted(TextOf(*drawn));
}
