#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

namespace {
void SampleQuestion(SampleData& data) {
  GenericDialogModel& model = data.Get<GenericDialogModel>();
  model.Title = "Leave the battle?";
  model.Message = "Your monsters go home, and your opponent wins the fame.";
  model.Alignment = TextAlign::Center;
  model.OnDone = [](bool, Ref<IScreen> dialog) { dialog->Close().Forget(); };
}

const ScreenSamples dialog{{"GenericDialog", SampleQuestion}};
}  // namespace
