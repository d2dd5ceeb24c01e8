#pragma once
#include <string>

#include "game/data/UserData.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

/// The sample game's definitions and pictures, where no backend has told any: for samples of screens.
void NeedGameData();

/// The one player of all samples, who is in the middle of the game and has thirty monsters, or as many as `--monsters` says.
UserData& SamplePlayer(SampleData& data);

/// Somebody else, whom all samples call the same.
struct SamplePerson {
  std::string id, name;
  int fame;
};
/// By place in the ranking, from 0.
SamplePerson PersonAt(int place);
