#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

/// Fills the home screen with a player who has chests and eggs, and with the services that it needs. Other samples begin with
/// this.
void SampleHome(SampleData&);
