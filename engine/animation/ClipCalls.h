#pragma once
#include "engine/animation/Clip.h"
#include "engine/animation/MovedMember.h"

/// Calls the operation that a clip names, on behalf of the object that plays it. Logs a warning if nobody has that operation.
void MakeCall(Object& player, const ClipCall& call, Reach reach = Reach::Tree);
