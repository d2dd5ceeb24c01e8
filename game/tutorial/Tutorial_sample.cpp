#include "game/data/UserData.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"
#include "game/ui/home/Home_sample.h"

namespace {
/// A new player without a name and without monsters.
void SampleBeginner(SampleData& data) {
  SampleHome(data);
  data.Add<UIStarterSelectionModel>();
  if (!data.isAlone) return;
  UserData& player = data.Get<UserData>();
  player.SetDisplayName("");
  player.MonsterPool.clear();
}

const ScreenSamples beginner{
    {"TutorialWelcomeScreen", SampleBeginner},
    {"StarterSelectionScreen", SampleBeginner},
};
}  // namespace
