#pragma once
#include "engine/net/NetServer.h"
#include "game/battle/Battle.h"
#include "localworld/battles/Bot.h"
#include "localworld/battles/Combatant.h"

/// One battle from its first guest to its last, with the clock, the bots and the verdict.
class BattleRoom : public Owner {
 public:
  static constexpr float tick = 0.05f;
  static constexpr int battleSeconds = 180;
  static constexpr float changeSeconds = 1.7f;  // saves from the slowest blows; who is ahead can't live on it

  /// The first one has team 0. One seed gives one battle.
  BattleRoom(NetServer& net, std::array<Combatant, 2> combatants, uint64_t seed);
  ~BattleRoom() override;

  Battle& battle() const { return *m_battle; }
  Player& player(size_t number) const { return *m_sides[number].player; }
  /// Somebody else plays for that side from now on.
  void SetMind(size_t number, Owned<Mind> mind) { m_sides[number].mind = std::move(mind); }
  /// Lets a client in whose player takes part, also again. False for anybody else.
  bool Join(NetConnection& client, const std::string& playerId);
  /// Lets a client see it all without taking part.
  void Watch(NetConnection& client) { Admit(client, nullptr); }
  void Leave(NetConnection& client);
  /// In a lesson nobody loses, and everything rests while the player's client shows a pause. A test is a lesson in which
  /// monsters may be knocked out.
  enum class Kind { Match, Lesson, Test };
  Kind kind = Kind::Match;
  /// Time passes, in steps of one length. It stands still while the game's own player waits for somebody whose line is broken.
  void Update(float seconds);

  /// The verdict is in, and rewards are due: before the players are told that it is over.
  Signal<BattleRoom&> decided;
  /// How many of the other side a player has knocked out.
  int KnockOutsOf(size_t number) const;
  /// Everybody has seen the end, or has had the time to.
  bool IsOver() const;

 private:
  struct Side {
    Ref<Player> player;
    Ref<MonsterController> monster;
    Owned<Mind> mind;                                         // none for a person
    float absentFor = 0;                                      // seconds in a row
    float idleFor = 0;                                        // likewise, its monster
    bool hasActed = false;                                    // at least once
    bool IsThere() const { return mind || player->owner(); }  // minds wait for who isn't
  };
  void MakeSide(Combatant combatant, int number);
  void Admit(NetConnection& client, Side* own);
  void Tick();
  void StepClock();
  void CountAbsence();
  bool Rests() const;
  bool IsWaitedFor(size_t number) const;
  bool IsSpared(const Side& beginner) const;
  void CountIdleness();
  std::optional<BattleResult> Judge() const;
  std::optional<BattleResult> JudgeLesson() const;
  void Finish(BattleResult result);

  NetServer& m_net;
  Ref<Battle> m_battle;
  std::array<Side, 2> m_sides;
  float m_rest = 0;  // of a step
};
