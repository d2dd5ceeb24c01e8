#pragma once
// Each file of buffs has a function here that adds its classes to the factory's list.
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
