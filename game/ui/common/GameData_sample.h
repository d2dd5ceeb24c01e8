#pragma once
#include <string>

#include "game/data/UserData.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

/// Loads the sample game's definitions and pictures for samples of screens, unless a backend has already given some.
void NeedGameData();

/// The player in all samples, who is in the middle of the game. The number of monsters is thirty, or what `--monsters` says.
UserData& SamplePlayer(SampleData& data);

/// Another player. All samples give the same person the same name and id.
struct SamplePerson {
  std::string id, name;
  int fame;
};
/// The index is the place in the ranking, from 0.
SamplePerson PersonAt(int place);
