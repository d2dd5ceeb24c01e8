#pragma once
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/tutorial/TutorialStateBase.h"

/// The base of lessons in a battle. The battle stands still while the player looks for what to do.
class BattleState : public TutorialStateBase {
 protected:
  /// The lesson itself. It begins when there is a player to teach. At its end the next state follows, unless the connection
  /// broke.
  virtual Routine Teach() = 0;
  /// The battle stands still as long as this exists.
  class Standstill {
   public:
    /// Also opens this page of the player's controls, as there would be nothing to touch on the other one.
    Standstill(World& arena, int page);
    Standstill(const Standstill&) = delete;
    ~Standstill();

   private:
    Ref<Battle> m_battle;
  };
  /// The player can do nothing as long as this exists.
  struct HandsOff {
    HandsOff();
    HandsOff(const HandsOff&) = delete;
    ~HandsOff();
  };
  /// Ends as soon as the player's monster can act.
  Routine AwaitTurn();
  /// Finds a part of the player's controls by its path.
  Ref<Object> Control(std::string_view path);
  Ref<Object> SkillButton(int slot);
  static void UseSkill(int slot);

 private:
  Routine Play() final;
  COMPONENT(BattleState, TutorialStateBase)
};

/// The player uses one skill.
class UseSkillLesson : public BattleState {
  Routine Teach() override;
  int skill = 0;  // the number of its button
  COMPONENT(UseSkillLesson, BattleState, FIELDS(skill))
};

/// The player opens the bench.
class GoToTeamTab : public BattleState {
  Routine Teach() override;
  COMPONENT(GoToTeamTab, BattleState)
};

/// The player drags a monster from the bench into the ring.
class DragAndDropMonster : public BattleState {
  Routine Teach() override;
  bool m_hasChanged = false;
  COMPONENT(DragAndDropMonster, BattleState)
};

/// The enemy comes running, and one skill helps against that.
class UseSkillAtAttack : public BattleState {
  Routine Teach() override;
  int skillId = 61;
  /// Seconds for which the enemy runs before the battle stands still. The skill must have begun, and still last, when the enemy
  /// strikes.
  float seconds = 0.25f;
  COMPONENT(UseSkillAtAttack, BattleState, FIELDS(skillId, seconds))
};

/// The player fights without help. If nothing happens for a while, a hand shows what can be pressed.
class PostBattle : public BattleState {
  Routine Teach() override;
  COMPONENT(PostBattle, BattleState)
};
