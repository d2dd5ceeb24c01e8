#include "game/base/DataKeys.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/UserData.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

namespace {
void SampleTooExpensive(SampleData& data) {
  if (!data.Has<UserData>()) data.Add<UserData>().tutorialStep = TutorialStep::DONE;
  data.Get<UITooExpensivePopupModel>().Currency = PlayfabKeys::CURRENCY_NAME_GEMS;
  data.Get<UITooExpensivePopupModel>().Price = 900;
}

const ScreenSamples tooExpensive{{"TooExpensivePopup", SampleTooExpensive}};
}  // namespace
