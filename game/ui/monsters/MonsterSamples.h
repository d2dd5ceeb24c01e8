#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

// What the monsters' screens show in the gallery and in tests. `--monsters 300` gives the player so many; with `--refuse` the
// backend does nothing for them.
void SampleTeams(SampleData&);
void SampleEditor(SampleData&);
void SampleLevelUp(SampleData&);
void SampleEvolution(SampleData&);
void SampleRecolour(SampleData&);
void SampleSkill(SampleData&);
void SampleNickname(SampleData&);
void SampleReRoll(SampleData&);
void SampleSkinPurchase(SampleData&);
