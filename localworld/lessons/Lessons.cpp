#include "localworld/lessons/Lessons.h"

#include <algorithm>

#include "engine/base/Find.h"
#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/PlayerInventory.h"
#include "localworld/chests/LocalChests.h"

namespace {
using enum TutorialStep;

struct Lesson {
  TutorialStep step;
  Deed ending;
  std::string_view item = {};  // the chest or egg that must be opened
};
constexpr std::array lessons = {
    Lesson{CHOOSE_STARTER, Deed::Starter},
    Lesson{TRAINER_CUSTOMIZATION_AND_NAME, Deed::Trainer},
    Lesson{BATTLE_ATTACK, Deed::Battle},
    Lesson{OPEN_CHEST_1, Deed::Container, "Chest_2"},
    Lesson{LEVEL_UP, Deed::LevelUp},
    Lesson{BATTLE_SECOND_SKILL, Deed::Battle},
    Lesson{OPEN_CHEST_2, Deed::Container, "Chest_3"},
    Lesson{OPEN_EGG_1, Deed::Container, "Egg_0"},
    Lesson{BATTLE_SWITCH_DODGE, Deed::Battle},
    Lesson{OPEN_CHEST_3, Deed::Container, "Chest_4"},
    Lesson{USE_RAINBOW_STONE, Deed::Recolor},
    Lesson{OPEN_EGG_2, Deed::Container, "Egg_1"},
    Lesson{BATTLE_SWITCH_DEFEND, Deed::Battle},
    Lesson{OPEN_CHEST_4, Deed::Container, "Chest_5"},
    Lesson{OPEN_EGG_3, Deed::Container, "Egg_2"},
    Lesson{BATTLE_FINAL_TEST, Deed::Battle},
    Lesson{OPEN_CHEST_5, Deed::Container, "Chest_6"},
    Lesson{OPEN_EGG_4, Deed::Container, "Egg_3"},
};

const Lesson* LessonOf(const LocalPlayer& player) {
  std::string step = player.ReadOnlyData(TUTORIAL_STEP_KEY);
  return FindIn(lessons, step, [](const Lesson& lesson) { return NameOf(lesson.step); });
}

void AddUpTo(int& owned, int wanted) { owned = std::max(owned, wanted); }

/// Gives the player what the first monster's next level costs.
void ProvideForLevel(LocalPlayer& player) {
  auto starter = std::ranges::find(player.inventory, "Monster", &ItemInstanceData::ItemClass);
  std::shared_ptr<MonsterData> monster = starter == player.inventory.end() ? nullptr : ParseMonster(*starter, {});
  if (!monster) return;
  std::map<std::string, int> candy;
  if (std::string text = player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, candy).ThrowIfAny();
  monster->totalCandy = candy[starter->ItemInstanceId];
  MonsterGrowth growth(*monster);
  AddUpTo(player.currencies[PlayfabKeys::CURRENCY_NAME_GOLD], growth.gold);
  if (growth.HasCandy()) return;
  candy[starter->ItemInstanceId] += growth.candyNeeded - growth.candy;
  player.SetReadOnlyData(PlayfabKeys::EXP_MAP, WriteJson(candy).Text());
}

/// Other eggs hatch only after the tutorial.
void HoldOtherEggs(const LocalBackend& backend, LocalPlayer& player) {
  constexpr int lastOfLessons = 3;
  ContainerTimers timers(player, UNLOCKING_EGGS_KEY);
  for (const ItemInstanceData& item : player.inventory)
    if (const EggDef* egg = EggDefOf(backend, item); egg && egg->id > lastOfLessons) timers.Forget(item.ItemInstanceId);
}

void ProvideForColours(LocalPlayer& player) {
  Asset<FamilySkinDef> skin = GetBaseSkinForMonster("34");
  AddUpTo(player.currencies[PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES], skin ? skin->ColorReRollPrice : 1);
}
}  // namespace

bool IsInTheTutorial(const LocalPlayer& player) { return LessonOf(player) != nullptr; }

bool AsksFor(const LocalPlayer& player, Deed deed, std::string_view itemId) {
  const Lesson* lesson = LessonOf(player);
  return lesson && lesson->ending == deed && lesson->item == itemId;
}

std::optional<ItemInstanceData> ApplyDeed(LocalBackend& backend, LocalPlayer& player, Deed deed, std::string_view itemId) {
  if (!AsksFor(player, deed, itemId)) return {};
  auto next = TutorialStep(int(LessonOf(player)->step) + 1);
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(next)));
  LogInfo("{} comes to step {}", player.id, NameOf(next));
  return ProvideForLesson(backend, player);
}

std::optional<ItemInstanceData> ProvideForLesson(LocalBackend& backend, LocalPlayer& player) {
  const Lesson* lesson = LessonOf(player);
  if (!lesson) return {};
  HoldOtherEggs(backend, player);
  if (lesson->ending == Deed::LevelUp) ProvideForLevel(player);
  if (lesson->ending == Deed::Recolor) ProvideForColours(player);
  if (lesson->ending != Deed::Container) return {};
  auto& inventory = player.inventory;
  auto item = std::ranges::find(inventory, lesson->item, &ItemInstanceData::ItemId);
  bool isNew = item == inventory.end();
  if (isNew) {
    backend.Grant(player, std::string(lesson->item));
    item = std::prev(inventory.end());
  }
  std::rotate(inventory.begin(), item, std::next(item));
  ContainerTimers timers(player, lesson->item.starts_with("Egg") ? UNLOCKING_EGGS_KEY : UNLOCKING_CHESTS_KEY);
  timers.StartAlone(inventory.front().ItemInstanceId);
  return isNew ? std::optional(inventory.front()) : std::nullopt;
}
