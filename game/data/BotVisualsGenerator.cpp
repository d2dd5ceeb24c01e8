#include "game/data/BotVisualsGenerator.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/data/GameDataManager.h"
#include "game/records/tables/NameHash.h"

namespace {
constexpr int academyUntilFame = 100;
constexpr int academyShare = 76;  // so many of 100 bots with little fame wear clothes of the academy

/// Draws random numbers for a look. If their order changed, all bots would look different.
struct Draws {
  Random random;
  explicit Draws(int32_t seed) : random(uint32_t(seed)) {}
  /// Gives a number from `min` to `max` - 1, or `min` if there is none.
  int Draw(int min, int max) { return random.Whole(min, std::max(min, max - 1)); }
};

bool HasTag(const VisualDef& def, std::string_view tag) { return std::ranges::count(def->CustomTags, tag) > 0; }

template <class F> VisualDefs Those(const VisualDefs& defs, F&& fits) {
  VisualDefs chosen;
  std::ranges::copy_if(defs, std::back_inserter(chosen), fits);
  return chosen;
}

/// Empty if the pool has no such part. Then the trainer gets the default one.
OptionalText DrawPart(Draws& draws, const VisualDefs& pool, Gender gender, VisualSlots slot) {
  VisualDefs candidates = Those(pool, [&](const VisualDef& def) { return def->gender == gender && def->OccupiesSlot(slot); });
  size_t drawn = size_t(draws.Draw(0, int(candidates.size())));
  return drawn < candidates.size() ? OptionalText(candidates[drawn]->Id) : OptionalText();
}

Skin DrawSkin(int32_t seed, const ColorOptions& colours, const VisualDefs& pool) {
  Draws draws(seed);
  Skin skin;
  skin.gender = draws.Draw(0, 2) ? Gender::FEMALE : Gender::MALE;
  skin.skinColorIndex = draws.Draw(0, int(colours.skinColorOptions.size()));
  skin.eyesColorIndex = draws.Draw(0, int(colours.irisColorOptions.size()));
  skin.hairId = DrawPart(draws, pool, skin.gender, VisualSlots::HAIR);
  skin.eyesId = DrawPart(draws, pool, skin.gender, VisualSlots::EYES);
  skin.eyebrowsId = DrawPart(draws, pool, skin.gender, VisualSlots::EYEBROWS);
  skin.mouthId = DrawPart(draws, pool, skin.gender, VisualSlots::MOUTH);
  return skin;
}

Outfit DrawOutfit(int32_t seed, Gender gender, const VisualDefs& pool, const std::vector<CategoryDef>& categories) {
  Draws draws(seed);
  Outfit outfit;
  for (const CategoryDef& category : categories) {
    VisualDefs candidates =
        Those(pool, [&](const VisualDef& def) { return def->categoryTag == category.CategoryTag && def->gender == gender; });
    if (candidates.empty()) continue;
    size_t places = candidates.size() * (category.AllowsEmptySlot ? 2 : 1);  // half of the places are empty
    size_t drawn = size_t(draws.Draw(0, int(places)));
    if (drawn < candidates.size()) outfit.equippedClothes.push_back(candidates[drawn]->Id);
  }
  return outfit;
}
}  // namespace

BotVisualsGenerator::Look BotVisualsGenerator::GenerateVisuals(const std::string& botName, int botFame,
                                                               const VisualDefs& visualDefs,
                                                               const ColorOptions& trainerColorOptions,
                                                               const std::vector<CategoryDef>& categoryDefs) {
  int32_t seed = NameHash(botName);
  bool wearsAcademy = botFame <= academyUntilFame && Draws(seed).Draw(0, 100) < academyShare;
  VisualDefs bodies = Those(visualDefs, [](auto& def) { return !def->IsClothing() && !HasTag(def, "ZazedaSkin"); });
  VisualDefs clothes = Those(visualDefs, [&](auto& def) {
    return def->IsClothing() && def->categoryTag != "RINGS" && !HasTag(def, "GloryUniform") && !HasTag(def, "ZazedaClothes") &&
           HasTag(def, "AcademyUniform") == wearsAcademy;
  });
  Look look;
  look.Skin = DrawSkin(seed, trainerColorOptions, bodies);
  look.Outfit = DrawOutfit(seed, look.Skin.gender, clothes, categoryDefs);
  return look;
}

std::optional<BotVisualsGenerator::Look> BotVisualsGenerator::GenerateVisuals(const std::string& botName, int botFame) {
  const GameDataManager& data = GameDataManager::Instance();
  if (!data.TrainerColorOptions || !data.TrainerCategoryDefs) return {};
  return GenerateVisuals(botName, botFame, data.TrainerVisualDefs, *data.TrainerColorOptions,
                         data.TrainerCategoryDefs->Categories);
}
