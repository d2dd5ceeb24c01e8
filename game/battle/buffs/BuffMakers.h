#pragma once
// The families of buffs, and what they share.
#include "game/battle/ControllerMakers.h"
#include "game/battle/buffs/BuffControllerBase.h"

using BuffMakers = ControllerMakers<BuffControllerBase>;
template <class T> Owned<BuffControllerBase> NewBuff() { return Make<T>(); }

void AddControlBuffs(BuffMakers& makers);
void AddStatBuffs(BuffMakers& makers);
void AddDamageBuffs(BuffMakers& makers);
void AddEvasionBuffs(BuffMakers& makers);
void AddOverTimeBuffs(BuffMakers& makers);
void AddAreaBuffs(BuffMakers& makers);
void AddOrbBuffs(BuffMakers& makers);
