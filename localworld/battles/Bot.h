#pragma once
#include "engine/base/Random.h"
#include "game/battle/Player.h"
#include "game/battle/ai/AIConditionBase.h"
#include "game/records/tables/SkillDef.h"

class MonsterController;
class SkillControllerBase;

/// Plays for one side. It sends what a player could send, sees what a player sees, needs time as people do, and errs.
class Bot : public Owner {
 public:
  /// The random numbers are the battle's.
  Bot(Player& player, Random& random) : m_player(&player), m_random(random) {}
  void Tick(float seconds);

 private:
  void Act(MonsterController& own, MonsterController& enemy);
  /// The second tap of an arrow, at about the right moment.
  void TapAgain(MonsterController& own);
  bool Defend(MonsterController& own, MonsterController& enemy);
  bool Change(const MonsterController& own);
  /// One of the skills that can be used now and have that tag; -1 for none.
  int Choose(MonsterController& own, MonsterController& enemy, std::initializer_list<std::string_view> tags);

  /// Whether the skill's "ai" data speak for it now.
  bool IsWise(const SkillDef& skill, MonsterController& own, MonsterController& enemy);

  Ref<Player> m_player;
  Random& m_random;
  float m_secondsToThink = 0;
  float m_tapAt = 0;        // the share of the cast
  float m_secondsSeen = 0;  // of the enemy's present attack
  bool m_willDefend = false;
  std::map<int, std::vector<Owned<AIConditionBase>>> m_conditions;  // of skills, when first asked
};
