#pragma once
#include "engine/net/Wire.h"

/// How a beam lies in the arena. Nobody sends one yet, but both sides must know the same messages.
struct BeamMessage {
  uint32_t caster = 0, target = 0;  // network ids of the monsters
  int skillId = 0;
  float power = 1;
  Vec3 targetPos{0};
  int boundEntityId = 0;
  Vec3 entityPosition{0};
  DESCRIBE(BeamMessage, Nothing, FIELDS(caster, target, skillId, power, targetPos, boundEntityId, entityPosition))
};
