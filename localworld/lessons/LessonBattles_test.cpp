#include "localworld/lessons/LessonBattles.h"

#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/battle/KnownSkills.h"
#include "localworld/battles/BattleFixture.h"

namespace {
/// Uses a skill whenever it can.
struct Beginner : Mind {
  enum class Habit { All, Cheapest, Sleeps };
  Beginner(Player& player, Habit habit) : Mind(player), habit(habit) {}
  void Tick(float seconds) override {
    constexpr float slow = 1;  // seconds between two skills
    const MonsterController& own = *m_player->Monster();
    time += seconds;
    idleFor = own.CurrentStateTag() == StateTags::IDLE ? idleFor + seconds : 0;
    if (idleFor < slow || (habit == Habit::Sleeps && time < BattleRoom::battleSeconds + 20)) return;
    int slot = habit == Habit::All ? 3 : 2;
    while (slot >= 0 && !own.CanUseSkill(slot)) slot--;
    if (slot >= 0) m_player->UseSkill(slot, 1, 0);
  }
  Habit habit;
  float time = 0, idleFor = 0;
};

struct Lesson {
  TutorialStep step;
  std::vector<const char*> hatched;  // the monsters besides the starter
};
const std::vector<Lesson> lessons = {{TutorialStep::BATTLE_ATTACK, {}},
                                     {TutorialStep::BATTLE_SECOND_SKILL, {}},
                                     {TutorialStep::BATTLE_SWITCH_DODGE, {"34"}},
                                     {TutorialStep::BATTLE_SWITCH_DEFEND, {"34", "17"}},
                                     {TutorialStep::BATTLE_FINAL_TEST, {"34", "17", "12"}}};

LocalPlayer PlayerIn(const Lesson& lesson, const char* starter) {
  LocalPlayer player;
  player.SetReadOnlyData(TUTORIAL_STEP_KEY, std::string(NameOf(lesson.step)));
  auto own = [&](std::string race) {
    ItemInstanceData& monster = player.inventory.emplace_back();
    monster.ItemId = "Monster_" + race;
    monster.ItemClass = "Monster";
    monster.ItemInstanceId = "own" + race;
  };
  own(starter);
  for (const char* race : lesson.hatched) own(race);
  return player;
}

/// How many seconds the fight takes. Negative if the beginner doesn't win.
float Play(const Lesson& lesson, const char* starter, Beginner::Habit habit, uint64_t seed) {
  LocalPlayer player = PlayerIn(lesson, starter);
  Random random(seed);
  Combatant own = CombatantFor(player);
  PrepareForLesson(own, player);
  Combatant guide = MakeGuide(own, player, random);
  BattleFixture battle(std::move(own), std::move(guide), seed);
  battle.room->kind = HasTest(player) ? BattleRoom::Kind::Test : BattleRoom::Kind::Lesson;
  battle.room->SetMind(0, Make<Beginner>(battle.room->player(0), habit));
  for (int i = 0; i < 9000 && !battle.room->battle().CurrentBattleResult(); i++) battle.Pass(BattleRoom::tick);
  bool isWon = battle.room->battle().CurrentBattleResult() == BattleResult::Team_0_Won;
  return battle.room->battle().TimeFought() * (isWon ? 1 : -1);
}
}  // namespace

TEST(LessonBattles, NobodyLosesALesson) {
  TestGameData data;
  using enum Beginner::Habit;
  for (const Lesson& lesson : lessons)
    for (const char* starter : {"1", "4", "7"})
      for (Beginner::Habit habit : {All, Cheapest, Sleeps}) {
        float seconds = Play(lesson, starter, habit, 1);
        EXPECT_GT(seconds, 0) << NameOf(lesson.step) << " with " << starter << ", habit " << int(habit);
      }
}

/// Does what the tutorial does: a monster comes from the bench, the enemy attacks, the battle stands still, and the player uses
/// the skill that is shown.
TEST(LessonBattles, WhatIsTaughtHelps) {
  TestGameData data;
  struct Answer {
    size_t lesson;
    int skill;
    int mostDamage;
  };
  for (Answer answer : {Answer{2, KnownSkills::Dodge, 0}, Answer{3, KnownSkills::HardShell, 5}})
    for (uint64_t seed = 1; seed <= 5; seed++) {
      LocalPlayer player = PlayerIn(lessons[answer.lesson], "7");
      Random random(seed);
      Combatant own = CombatantFor(player);
      PrepareForLesson(own, player);
      Combatant guide = MakeGuide(own, player, random);
      BattleFixture battle(std::move(own), std::move(guide), seed);
      battle.room->kind = BattleRoom::Kind::Lesson;
      battle.Pass(float(seed - 1));
      battle.me().ChangeMonster(1);
      battle.me().RestBeforeBlow(0.25f);
      ASSERT_TRUE(battle.PassUntil([&] { return battle.room->player(0).WantsRest(); }));
      int slot = 0;
      while (battle.mine().Data().GetSkill(slot) != answer.skill) slot++;
      battle.me().DoSkill(slot, 0, true);
      battle.me().Rest(false);
      ASSERT_TRUE(battle.PassUntil([&] { return battle.theirs().CurrentStateTag() == StateTags::IDLE; }));
      EXPECT_GE(battle.mine().CurHP(), battle.mine().MaxHP() - answer.mostDamage) << answer.skill << " with seed " << seed;
    }
}
