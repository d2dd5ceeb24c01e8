#pragma once
#include "engine/base/Random.h"
#include "game/battle/Player.h"
#include "game/battle/ai/AIConditionBase.h"
#include "game/records/tables/SkillDef.h"

class MonsterController;
class SkillControllerBase;

/// Plays for one side in a person's place: it sends what a player could send.
class Mind : public Owner {
 public:
  explicit Mind(Player& player) : m_player(&player) {}
  virtual void Tick(float seconds) = 0;

 protected:
  Ref<Player> m_player;
};

/// What somebody can do who has played that much.
struct BotGrade {
  float quickest, slowest;  // seconds from being able to act to the press
  float sees;               // the share of the enemy's attacks that it sees coming and answers
  float misjudges;          // seconds by which its answer may be early or late
  float errs;               // the share of its choices that it makes without thinking
  float escapes;            // how often it changes the monster where that saves it
};

/// The game's own player. It sees what a player sees, needs time as people do, hesitates, errs, and has habits.
class Bot : public Mind {
 public:
  /// From one that a child beats to one that asks everything of a good player.
  static constexpr int grades = 5, middle = 2;
  /// Also between two of them.
  static BotGrade Grade(float grade);
  /// Who has that much fame meets its like. It grows steadily, so that everybody comes to where battles are open.
  static float GradeForFame(int fame);

  /// The random numbers are the battle's.
  Bot(Player& player, Random& random, const BotGrade& grade);
  void Tick(float seconds) override;

 private:
  float TimeToThink();
  void Act(MonsterController& own, MonsterController& enemy);
  /// The second tap of an arrow, at about the right moment.
  void TapAgain(MonsterController& own);
  /// Defends itself when the moment has come; until then it does what leaves time for that. True: it did.
  bool Answer(MonsterController& own, MonsterController& enemy);
  /// Changes the monster, so that a blow strikes at nobody: a weak one, or one that can't dodge what is heavy.
  bool Escape(const MonsterController& own, const MonsterController& enemy, float secondsToBlow, bool canDodge);
  /// The freshest of the bench, if the monster is too weak to fight on; -1 for nobody.
  int Relief(const MonsterController& own, const MonsterController& enemy) const;
  /// How much the skill in that slot is worth now, or soon; 0 for nothing.
  float Worth(int slot, MonsterController& own, MonsterController& enemy);
  /// One of the skills that can be used now; -1 for none.
  int AnySkill(const MonsterController& own, const MonsterController& enemy);
  /// Whether the skill's "ai" data speak for it now.
  bool IsWise(const SkillDef& skill, MonsterController& own, MonsterController& enemy);

  Random& m_random;
  BotGrade m_grade;
  std::array<float, 4> m_likings;  // of the four buttons: a habit
  float m_secondsToThink = 0;
  float m_tapAt = 0;                                                // the share of the cast
  bool m_isAttacked = false;                                        // and has decided what to do about it
  float m_spare = 0;                                                // seconds that it can be busy before it must answer
  std::optional<float> m_answerAt;                                  // seconds before the blow; none when it takes it
  std::map<int, std::vector<Owned<AIConditionBase>>> m_conditions;  // of skills, when first asked
};
