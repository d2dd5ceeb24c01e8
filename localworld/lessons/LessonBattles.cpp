#include "localworld/lessons/LessonBattles.h"

#include "engine/base/Find.h"
#include "game/base/DataKeys.h"
#include "game/battle/KnownSkills.h"
#include "game/data/GameDataLookups.h"

namespace {
using enum TutorialStep;
constexpr int claws = 101;

struct LessonBattle {
  TutorialStep step;
  int skills;                          // how many skills the player's monsters have; these are their first ones
  int taught;                          // the skill of the monster that comes from the bench; 0 if there is none
  std::vector<const char*> opponents;  // their races; there are as many as the player has monsters
  float health;                        // the share of their usual health
};
const std::vector<LessonBattle>& Battles() {
  static const std::vector<LessonBattle> battles = {
      {BATTLE_ATTACK, 1, 0, {"10"}, 1},
      {BATTLE_SECOND_SKILL, 2, 0, {"22"}, 1},
      {BATTLE_SWITCH_DODGE, 3, KnownSkills::Dodge, {"28", "15"}, 0.75f},
      {BATTLE_SWITCH_DEFEND, 3, KnownSkills::HardShell, {"40", "20", "10"}, 0.6f},
      {BATTLE_FINAL_TEST, 4, 0, {"36", "30", "24", "32"}, 0.7f},
  };
  return battles;
}

const LessonBattle* BattleOf(const LocalPlayer& player) {
  return FindIn(Battles(), player.ReadOnlyData(TUTORIAL_STEP_KEY),
                [](const LessonBattle& battle) { return NameOf(battle.step); });
}

bool Knows(const MonsterDataInBattle& monster, int skill) {
  return std::ranges::any_of(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& def) {
    return def.SkillId == skill && def.Price == 0 && def.MonsterRaceID == monster.monsterRaceID.text() &&
           def.MinLevel <= monster.level;
  });
}

/// Puts the skill into the third slot, wherever the player has it, and gives the monster enough energy for it.
void ShowThird(MonsterDataInBattle& monster, int skill) {
  constexpr int third = 2;
  for (int slot = 0; slot < 4; slot++)
    if (monster.GetSkill(slot) == skill) monster.SetSkill(slot, monster.GetSkill(third));
  monster.SetSkill(third, skill);
  monster.curMP = std::max(monster.curMP, float(Tables().SkillDefs[skill]->mpCost));
}

void CallFirst(MonsterTeamInBattle& team, int skill) {
  for (int slot : {1, 2, 3, 4, 0})
    if (auto monster = team.GetMonster(slot); monster && Knows(*monster, skill)) {
      team.SwapMonster(1, slot);
      return ShowThird(*monster, skill);
    }
}
}  // namespace

bool HasLesson(const LocalPlayer& player) { return BattleOf(player); }
bool HasTest(const LocalPlayer& player) { return HasLesson(player) && BattleOf(player)->step == BATTLE_FINAL_TEST; }

void PrepareForLesson(Combatant& beginner, const LocalPlayer& player) {
  const LessonBattle& lesson = *BattleOf(player);
  if (lesson.taught && beginner.team.GetNumMonsters() > 1) CallFirst(beginner.team, lesson.taught);
  for (auto& monster : beginner.team.monsters)
    for (int slot = lesson.skills; monster && slot < 4; slot++) monster->SetSkill(slot, -1);
}

Combatant MakeGuide(const Combatant& beginner, const LocalPlayer& player, Random& random) {
  const LessonBattle& lesson = *BattleOf(player);
  Combatant guide = MakeBot({}, random);
  guide.info.playerName = "Zazeda";
  size_t count = std::min(size_t(beginner.team.GetNumMonsters()), lesson.opponents.size());
  for (size_t i = 0; i < count; i++) {
    std::shared_ptr<MonsterDataInBattle> monster = BotsMonster(*Tables().MonsterDefs[lesson.opponents[i]], 1, random);
    for (int slot = 0; slot < 4 && !HasTest(player); slot++) monster->SetSkill(slot, slot == 0 ? claws : -1);
    monster->curHP = monster->maxHP = int(float(monster->maxHP) * lesson.health);
    guide.team.SetMonster(int(i), monster);
  }
  return guide;
}
