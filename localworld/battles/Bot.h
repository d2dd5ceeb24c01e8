#pragma once
#include "engine/base/Random.h"
#include "game/battle/Player.h"
#include "game/battle/ai/AIConditionBase.h"
#include "game/records/tables/SkillDef.h"

class MonsterController;
class SkillControllerBase;

/// Plays for one side instead of a person. It can do only what a player can.
class Mind : public Owner {
 public:
  explicit Mind(Player& player) : m_player(&player) {}
  virtual void Tick(float seconds) = 0;

 protected:
  Ref<Player> m_player;
};

/// How well a bot plays.
struct BotGrade {
  float quickest, slowest;  // seconds that it takes to use a skill when it can
  float sees;               // the share of the enemy's attacks to which it reacts
  float misjudges;          // seconds by which it may react too early or too late
  float errs;               // the share of its choices that are made at random
  float escapes;            // how often it changes the monster to save it
};

/// A bot. It sees what a player sees, needs time, hesitates, makes mistakes, and has habits.
class Bot : public Mind {
 public:
  /// A child can win against the lowest grade. The highest one is hard for a good player.
  static constexpr int grades = 5, middle = 2;
  /// `grade` may be between two of them.
  static BotGrade Grade(float grade);
  /// The grade of the bots that a player with this fame meets. It rises slowly, so that everybody comes to bots of about the same
  /// strength.
  static float GradeForFame(int fame);

  /// `random` should be the battle's own.
  Bot(Player& player, Random& random, const BotGrade& grade);
  void Tick(float seconds) override;

 private:
  float TimeToThink();
  void Act(MonsterController& own, MonsterController& enemy);
  /// Makes the second tap of a skill that needs two, at about the right time.
  void TapAgain(MonsterController& own);
  /// Defends its monster when the time for that has come. True if it did so. Until then Act() may only do what ends early enough.
  bool Answer(MonsterController& own, MonsterController& enemy);
  /// Changes the monster before it is hit, if it is weak, or if it can't dodge a heavy attack.
  bool Escape(const MonsterController& own, const MonsterController& enemy, float secondsToBlow, bool canDodge);
  /// The slot of the healthiest monster on the bench, if the present one is too weak. −1 if it should stay.
  int Relief(const MonsterController& own, const MonsterController& enemy) const;
  /// How much it is worth to use this skill now or soon. 0 if it is worth nothing.
  float Worth(int slot, MonsterController& own, MonsterController& enemy);
  /// A random skill that can be used now. −1 if there is none.
  int AnySkill(const MonsterController& own, const MonsterController& enemy);
  /// Whether the conditions in the skill's "ai" data are true now.
  bool IsWise(const SkillDef& skill, MonsterController& own, MonsterController& enemy);

  Random& m_random;
  BotGrade m_grade;
  std::array<float, 4> m_likings;  // how much it likes each of the four skills
  float m_secondsToThink = 0;
  float m_tapAt = 0;                                                // the share of the cast after which it taps again
  bool m_isAttacked = false;                                        // and it has decided what to do about that
  float m_spare = 0;                                                // seconds for which it can be busy before that
  std::optional<float> m_answerAt;                                  // seconds before the hit at which it acts; empty if it won't
  std::map<int, std::vector<Owned<AIConditionBase>>> m_conditions;  // by the skill's id; they are made when they are first needed
};
