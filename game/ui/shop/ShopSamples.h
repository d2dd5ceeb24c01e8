#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

// What the shop's screens show in the gallery and in tests.
void SampleMall(SampleData&);
void SampleConfirmation(SampleData&);
void SampleInformation(SampleData&);
