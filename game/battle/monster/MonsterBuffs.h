#pragma once
#include "game/battle/buffs/BuffControllerBase.h"

/// All buffs of one monster, on the server and on clients. If one of them refuses something, it doesn't happen. If one of them
/// protects, that is enough.
class MonsterBuffs {
 public:
  explicit MonsterBuffs(MonsterController& monster) : m_monster(monster) {}

  const std::vector<Owned<BuffControllerBase>>& All() const { return m_all; }
  /// The first buff with this name that hasn't ended. Null if there is none.
  BuffControllerBase* Find(std::string_view name) const;
  BuffControllerBase* FindByEffector(int effectorId) const;
  /// Also true for a buff that has ended, until it is removed.
  bool Has(int id) const;
  /// Calls a function of each buff. If this adds new buffs, they are called, too.
  template <class... P, class... A> void Tell(void (BuffControllerBase::*hook)(P...), A&&... arguments) {
    for (size_t i = 0; i < m_all.size(); i++) (m_all[i].Get()->*hook)(arguments...);
  }

  bool CanMove() const;
  bool MoveTheMonster() const;
  bool LetThrough(const SkillDef& skill, const MonsterController* attacker) const;
  bool LetThrough(const BuffDef& buff, const MonsterController* attacker) const;
  // The factors by which the monster's buffs change its speeds. 1 is normal.
  float CastSpeed() const { return Speed(&BuffControllerBase::CastSpeedModifier); }
  float MoveSpeed() const { return Speed(&BuffControllerBase::MoveSpeedModifier); }
  float AttackSpeed() const { return Speed(&BuffControllerBase::AttackSpeedModifier); }

  /// Lets time pass for all buffs.
  void Update(float seconds);
  /// Frees the buffs that have been removed until now.
  void ForgetRemoved() { m_removed.clear(); }
  /// Called when the monster itself ends. The memory of its buffs is freed a little later, so all that they have begun must end
  /// now.
  void EndAll();

  // --- Server ---

  /// Adds a buff, and returns it. If the monster has it already, that one begins again. Null if it can't get it.
  BuffControllerBase* Add(const IBattleEffector& source, int buffId, int creationParam = 0);
  void Remove(int id);
  void StopAll() { Tell(&BuffControllerBase::Stop); }
  /// Removes the buffs that have ended, and tells clients. Called at the end of each step.
  void RemoveEnded();
  /// Ends the buffs that don't stay for the next monster of the team.
  void EndWithChange();
  /// Writes all buffs for a client that comes late.
  Bytes Write() const;

  // --- Clients ---

  void Read(const Bytes& all);
  /// False if the buff can't be made. Then the rest can't be read either, as only the buff's class knows how long its data are.
  bool ReadOne(ByteReader& reader);
  void End(int effectorId);

 private:
  float Speed(float (BuffControllerBase::*modifier)() const) const;
  static void WriteOne(ByteWriter& writer, const BuffControllerBase& buff);

  MonsterController& m_monster;
  std::vector<Owned<BuffControllerBase>> m_all;
  std::vector<Owned<BuffControllerBase>> m_removed;  // removed ones, which are freed at the end of the step
};
