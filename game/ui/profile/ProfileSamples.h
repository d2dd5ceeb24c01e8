#pragma once
#include "game/ui/framework/registry/ScreenRegistry.h"

// What these screens show in the gallery and in tests: a hundred players, each with a look and monsters. With `--refuse` the
// backend answers nothing.
void SamplePlayers(SampleData&);
void SampleNews(SampleData&);
/// The account, the name and reports.
void SampleQuestions(SampleData&);
