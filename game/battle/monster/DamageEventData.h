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
    Positioned = 256,  // the number appears at customPosition
    Energy = 512,
    Damage = 1024,
    DamageAbsortion = 2048
  };
};

/// Damage, healing or energy that a monster got, as clients are told.
struct DamageEventData {
  uint32_t damageFlags = DamageFlags::None;
  int amount = 0;  // what the monster really lost or gained
  int skillOrBuffId = 0;
  int customIconIndex = -1;
  int casterMonsterUID = 0;  // a hash of the id
  Vec3 customPosition{0};

  DamageEventData() = default;
  /// Takes the ids of the effect and of the caster from the source.
  DamageEventData(const IBattleEffector& source, int amount, uint32_t flags);
  void SetFlag(uint32_t flags) { damageFlags |= flags; }
  bool HasFlag(uint32_t flags) const { return (damageFlags & flags) == flags; }
  /// The text for logs and for the numbers that are shown: "12", "Dodged!"
  std::string Text() const;
  DESCRIBE(DamageEventData, Nothing,
           FIELDS(damageFlags, amount, skillOrBuffId, customIconIndex, casterMonsterUID, customPosition))
};
