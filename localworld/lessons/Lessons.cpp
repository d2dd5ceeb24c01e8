#include "localworld/lessons/Lessons.h"

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "localworld/chests/LocalChests.h"

namespace {
using enum TutorialStep;

struct Lesson {
  TutorialStep step;
  Deed ending;
  const char* brings = nullptr;  // an item that the step begins with
};
constexpr std::array lessons = {
    Lesson{BATTLE_ATTACK, Deed::Battle},
    Lesson{OPEN_CHEST_1, Deed::Chest, "Chest_2"},
    Lesson{LEVEL_UP, Deed::None},  // their screens don't exist yet
    Lesson{BATTLE_SECOND_SKILL, Deed::Battle},
    Lesson{OPEN_CHEST_2, Deed::Chest, "Chest_3"},
    Lesson{OPEN_EGG_1, Deed::Egg},
    Lesson{BATTLE_SWITCH_DODGE, Deed::Battle},
    Lesson{OPEN_CHEST_3, Deed::Chest, "Chest_4"},
    Lesson{USE_RAINBOW_STONE, Deed::None},
    Lesson{OPEN_EGG_2, Deed::Egg},
    Lesson{BATTLE_SWITCH_DEFEND, Deed::Battle},
    Lesson{OPEN_CHEST_4, Deed::Chest, "Chest_5"},
    Lesson{OPEN_EGG_3, Deed::Egg},
    Lesson{BATTLE_FINAL_TEST, Deed::Battle},
    Lesson{OPEN_CHEST_5, Deed::Chest, "Chest_6"},
    Lesson{OPEN_EGG_4, Deed::Egg},
};

const Lesson* LessonOf(const LocalPlayer& player) {
  std::string step = player.ReadOnlyData(TUTORIAL_STEP_KEY);
  auto found = std::ranges::find(lessons, step, [](const Lesson& lesson) { return NameOf(lesson.step); });
  return found == lessons.end() ? nullptr : &*found;
}
}  // namespace

bool HasLesson(const LocalPlayer& player) {
  const Lesson* lesson = LessonOf(player);
  return lesson && lesson->ending == Deed::Battle;
}

std::optional<ItemInstanceData> TakeDeed(LocalBackend& backend, LocalPlayer& player, Deed deed) {
  const Lesson* lesson = LessonOf(player);
  if (!lesson || lesson->ending != deed) return {};
  auto next = TutorialStep(int(lesson->step) + 1);
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(next)));
  LogInfo("{} comes to step {}", player.id, NameOf(next));
  const Lesson* begun = LessonOf(player);
  if (begun && begun->ending == Deed::None) return TakeDeed(backend, player, Deed::None);
  if (!begun || !begun->brings) return {};
  ItemInstanceData brought = backend.Grant(player, begun->brings);
  ContainerTimers(player, UNLOCKING_CHESTS_KEY).Start(brought.ItemInstanceId);
  return brought;
}

void LeaveTaughtSkills(Combatant& beginner, const LocalPlayer& player) {
  const Lesson* lesson = LessonOf(player);
  int taught = !lesson ? 4 : lesson->step == BATTLE_ATTACK ? 1 : lesson->step == BATTLE_SECOND_SKILL ? 2 : 4;
  for (auto& monster : beginner.team.monsters)
    for (int slot = taught; monster && slot < 4; slot++) monster->SetSkill(slot, -1);
}

/// As many monsters as the player has, so that a change is worth it. They only run and strike.
Combatant MakeGuide(const Combatant& player, Random& random) {
  static constexpr std::array races = {"10", "13", "22"};
  constexpr int claws = 101;
  Combatant guide = MakeBot({}, random);
  guide.info.playerName = "Zazeda";
  for (int i = 0; i < std::min(player.team.GetNumMonsters(), int(races.size())); i++) {
    std::shared_ptr<MonsterDataInBattle> monster = BotsMonster(*Tables().MonsterDefs[races[size_t(i)]], 1, random);
    for (int slot = 0; slot < 4; slot++) monster->SetSkill(slot, slot == 0 ? claws : -1);
    monster->curHP = monster->maxHP = monster->maxHP * (i == 0 ? 4 : 2) / 4;
    guide.team.SetMonster(i, monster);
  }
  return guide;
}
