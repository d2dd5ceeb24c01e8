#include "localworld/lessons/Lessons.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "localworld/chests/LocalChests.h"

namespace {
using enum TutorialStep;

struct Lesson {
  TutorialStep step;
  Deed ending;
  std::string_view item = {};  // the chest or egg that is opened
};
constexpr std::array lessons = {
    Lesson{CHOOSE_STARTER, Deed::Starter},
    Lesson{TRAINER_CUSTOMIZATION_AND_NAME, Deed::Trainer},
    Lesson{BATTLE_ATTACK, Deed::Battle},
    Lesson{OPEN_CHEST_1, Deed::Container, "Chest_2"},
    Lesson{LEVEL_UP, Deed::None},  // nothing levels monsters up yet
    Lesson{BATTLE_SECOND_SKILL, Deed::Battle},
    Lesson{OPEN_CHEST_2, Deed::Container, "Chest_3"},
    Lesson{OPEN_EGG_1, Deed::Container, "Egg_0"},
    Lesson{BATTLE_SWITCH_DODGE, Deed::Battle},
    Lesson{OPEN_CHEST_3, Deed::Container, "Chest_4"},
    Lesson{USE_RAINBOW_STONE, Deed::None},  // likewise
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
  auto found = std::ranges::find(lessons, step, [](const Lesson& lesson) { return NameOf(lesson.step); });
  return found == lessons.end() ? nullptr : &*found;
}
}  // namespace

bool AsksFor(const LocalPlayer& player, Deed deed, std::string_view itemId) {
  const Lesson* lesson = LessonOf(player);
  return lesson && lesson->ending == deed && lesson->item == itemId;
}

std::optional<ItemInstanceData> TakeDeed(LocalBackend& backend, LocalPlayer& player, Deed deed, std::string_view itemId) {
  if (!AsksFor(player, deed, itemId)) return {};
  auto next = TutorialStep(int(LessonOf(player)->step) + 1);
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(next)));
  LogInfo("{} comes to step {}", player.id, NameOf(next));
  return AsksFor(player, Deed::None) ? TakeDeed(backend, player, Deed::None) : ProvideForLesson(backend, player);
}

std::optional<ItemInstanceData> ProvideForLesson(LocalBackend& backend, LocalPlayer& player) {
  const Lesson* lesson = LessonOf(player);
  if (!lesson || lesson->ending != Deed::Container) return {};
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
