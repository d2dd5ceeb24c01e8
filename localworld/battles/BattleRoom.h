#pragma once
#include "engine/net/NetServer.h"
#include "game/battle/Battle.h"
#include "localworld/battles/Bot.h"
#include "localworld/battles/Combatant.h"

/// A battle on the server, from the first client that comes to the last one that goes. It has the clock and the bots, and decides
/// who wins.
class BattleRoom : public Owner {
 public:
  static constexpr float tick = 0.05f;
  static constexpr int battleSeconds = 180;
  static constexpr float changeSeconds = 1.7f;  // seconds; enough to escape the slowest attacks, but not to save a lead
  static constexpr int lateDamageFactor = 2;    // in the last quarter, or two good players would mostly end by time

  /// The first combatant has team 0. The same seed gives the same battle.
  BattleRoom(NetServer& net, std::array<Combatant, 2> combatants, uint64_t seed);
  ~BattleRoom() override;

  Battle& battle() const { return *m_battle; }
  Player& player(size_t number) const { return *m_sides[number].player; }
  /// From now on `mind` plays for this side.
  void SetMind(size_t number, Owned<Mind> mind) { m_sides[number].mind = std::move(mind); }
  /// Lets a player's client take part, also one that comes back. False if the player doesn't belong to this battle.
  bool Join(NetConnection& client, const std::string& playerId);
  /// Lets a client watch.
  void Watch(NetConnection& client) { Admit(client, nullptr); }
  void Leave(NetConnection& client);
  /// In a lesson nobody loses, and the battle stands still while the player's client shows a pause. A test is a lesson in which
  /// monsters can be knocked out.
  enum class Kind { Match, Lesson, Test };
  Kind kind = Kind::Match;
  /// Lets time pass, in steps of equal length. The battle stands still while a bot waits for a player whose connection is broken.
  void Update(float seconds);

  /// Raised when the winner is known, but before the players are told. Rewards are given now.
  Signal<BattleRoom&> decided;
  /// How many monsters of the other side this player has knocked out.
  int KnockOutsOf(size_t number) const;
  /// True when everybody has seen the end, or has had the time to do so.
  bool IsOver() const;

 private:
  struct Side {
    Ref<Player> player;
    Ref<MonsterController> monster;
    Owned<Mind> mind;                                         // null for a person
    float absentFor = 0;                                      // seconds without a client
    float idleFor = 0;                                        // seconds for which its monster has been idle
    bool hasActed = false;                                    // whether it has done anything yet
    bool IsThere() const { return mind || player->owner(); }  // a Mind is always there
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
  float m_rest = 0;  // seconds that are left for the next step
};
