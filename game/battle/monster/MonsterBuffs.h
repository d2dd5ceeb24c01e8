#pragma once
#include "game/battle/buffs/BuffControllerBase.h"

/// What one monster bears, on both sides. What one of them refuses doesn't happen, and one that protects is enough.
class MonsterBuffs {
 public:
  explicit MonsterBuffs(MonsterController& monster) : m_monster(monster) {}

  const std::vector<Owned<BuffControllerBase>>& All() const { return m_all; }
  /// The first one of that name that hasn't ended; none for none.
  BuffControllerBase* Find(std::string_view name) const;
  BuffControllerBase* FindByEffector(int effectorId) const;
  /// Also one that has ended and waits for its removal.
  bool Has(int id) const;
  /// Calls a hook of each, also of those that come meanwhile.
  template <class... P, class... A> void Tell(void (BuffControllerBase::*hook)(P...), A&&... arguments) {
    for (size_t i = 0; i < m_all.size(); i++) (m_all[i].Get()->*hook)(arguments...);
  }

  bool CanMove() const;
  bool MoveTheMonster() const;
  bool LetThrough(const SkillDef& skill, const MonsterController* attacker) const;
  bool LetThrough(const BuffDef& buff, const MonsterController* attacker) const;
  // 1 is normal.
  float CastSpeed() const { return Speed(&BuffControllerBase::CastSpeedModifier); }
  float MoveSpeed() const { return Speed(&BuffControllerBase::MoveSpeedModifier); }
  float AttackSpeed() const { return Speed(&BuffControllerBase::AttackSpeedModifier); }

  /// Time passes for them.
  void Update(float seconds);
  /// Those that have ended until then may be freed.
  void ForgetRemoved() { m_removed.clear(); }
  /// With their monster, whose memory they share for a moment longer: nothing that they have under way may miss it.
  void EndAll();

  // --- Server ---

  /// The buff it has now; none when something protects it. One that it has already begins anew.
  BuffControllerBase* Add(const IBattleEffector& source, int buffId, int creationParam = 0);
  void Remove(int id);
  void StopAll() { Tell(&BuffControllerBase::Stop); }
  /// Those that have ended go, and clients hear of it. Each step ends with it.
  void RemoveEnded();
  /// Before another monster comes: all but those that stay for it.
  void EndWithChange();
  /// For who comes late.
  Bytes Write() const;

  // --- Clients ---

  void Read(const Bytes& all);
  /// False when it can't be made: what its class has added isn't known then, so nothing after it can be read.
  bool ReadOne(ByteReader& reader);
  void End(int effectorId);

 private:
  float Speed(float (BuffControllerBase::*modifier)() const) const;
  static void WriteOne(ByteWriter& writer, const BuffControllerBase& buff);

  MonsterController& m_monster;
  std::vector<Owned<BuffControllerBase>> m_all;
  std::vector<Owned<BuffControllerBase>> m_removed;  // until the step's end
};
