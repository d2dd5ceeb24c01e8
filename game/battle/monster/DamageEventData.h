#pragma once
#include <string>

#include "engine/net/Wire.h"

class IBattleEffector;

struct DamageFlags {
  enum : uint32_t {
    None = 0,
    Dodged = 1,
    Deadly = 2,
    FromBuff = 4,
    FromSkill = 8,
    Heal = 16,
    Interrupted = 32,
    Critical = 64,
    Meow = 128,
    Positioned = 256,  // shown at customPosition
    Energy = 512,
    Damage = 1024,
    DamageAbsortion = 2048
  };
};

/// One loss or gain of a monster, as all are told.
struct DamageEventData {
  uint32_t damageFlags = DamageFlags::None;
  int amount = 0;  // what was really lost or gained
  int skillOrBuffId = 0;
  int customIconIndex = -1;
  int casterMonsterUID = 0;  // hashed
  Vec3 customPosition{0};

  DamageEventData() = default;
  /// Names its source.
  DamageEventData(const IBattleEffector& source, int amount, uint32_t flags);
  void SetFlag(uint32_t flags) { damageFlags |= flags; }
  bool HasFlag(uint32_t flags) const { return (damageFlags & flags) == flags; }
  /// For logs and numbers: "12", "Dodged!"
  std::string Text() const;
  DESCRIBE(DamageEventData, Nothing,
           FIELDS(damageFlags, amount, skillOrBuffId, customIconIndex, casterMonsterUID, customPosition))
};
