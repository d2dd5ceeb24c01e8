#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

/// The player at home, with chests, eggs and all that the screen asks. Others begin with it.
void SampleHome(SampleData&);
