#pragma once
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"
#include "game/tutorial/TutorialStateBase.h"

/// Base of what is taught in a battle, which stands still while the player looks for what to do.
class BattleState : public TutorialStateBase {
 protected:
  /// Begins when there is a player to teach; its end leads on, unless the line was lost.
  virtual Routine Teach() = 0;
  /// For as long as this lives.
  class Standstill {
   public:
    /// Opens that page of the player's controls: whoever has turned to the other one would find nothing to touch.
    Standstill(World& arena, int page);
    Standstill(const Standstill&) = delete;
    ~Standstill();

   private:
    Ref<Battle> m_battle;
  };
  /// The player can do nothing for as long as this lives.
  struct HandsOff {
    HandsOff();
    HandsOff(const HandsOff&) = delete;
    ~HandsOff();
  };
  /// Done as soon as the player's monster can act.
  Routine AwaitTurn();
  /// Of the player's controls, by their path.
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
  int skill = 0;  // its button
  COMPONENT(UseSkillLesson, BattleState, FIELDS(skill))
};

/// The player opens the bench.
class GoToTeamTab : public BattleState {
  Routine Teach() override;
  COMPONENT(GoToTeamTab, BattleState)
};

/// The player drags a monster from there into the ring.
class DragAndDropMonster : public BattleState {
  Routine Teach() override;
  bool m_hasChanged = false;
  COMPONENT(DragAndDropMonster, BattleState)
};

/// The enemy comes running; one skill helps.
class UseSkillAtAttack : public BattleState {
  Routine Teach() override;
  int skillId = 61;
  /// On its way, before the battle stands still: the skill must have begun, and still last, when it strikes.
  float seconds = 0.25f;
  COMPONENT(UseSkillAtAttack, BattleState, FIELDS(skillId, seconds))
};

/// The player goes on alone. Whoever does nothing for a while is shown what can be pressed.
class PostBattle : public BattleState {
  Routine Teach() override;
  COMPONENT(PostBattle, BattleState)
};
