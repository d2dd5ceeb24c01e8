#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

// What the menu's screens show in the gallery and in tests.
void SampleChestActions(SampleData&);
void SampleChestOpening(SampleData&);
void SampleEggActions(SampleData&);
void SampleEggHatching(SampleData&);
void SampleSeasonReward(SampleData&);
void SampleHome(SampleData&);
