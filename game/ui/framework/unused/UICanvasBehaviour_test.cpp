#include "game/ui/framework/unused/UICanvasBehaviour.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/ui/framework/registry/ScreenStage.h"

namespace {
std::string s_calls;

struct Panel : UICanvasBehaviour {
  void OnCanvasEnabled() override { s_calls += "on "; }
  void OnCanvasDisabled() override { s_calls += "off "; }
  void OnUpdateWithParentCanvasEnabled() override { s_calls += "frame "; }
  COMPONENT(Panel, UICanvasBehaviour)
};
}  // namespace

TEST(CanvasBehaviours, WorkOnlyWhileTheirCanvasShows) {
  Stage stage;
  ScreenStage::Prepare();
  RegisterClasses<Panel>();
  Ref<Object> hud;
  auto make = [&](const std::string& members) {
    hud = stage.world.Instantiate(ReadTemplate("Canvas Hud" + members + "\n  + CanvasCallbackManager\n  Panel Inner\n"));
    stage.world.Frame(0.02);
    stage.world.Frame(0.02);
  };
  make("  enabled=no");
  EXPECT_FALSE(hud->Child("Inner")->Get<Canvas>()->enabled());
  s_calls.clear();
  for (bool on : {true, false}) {
    hud->Get<Canvas>()->SetEnabled(on);
    stage.world.Frame(0.02);
    stage.world.Frame(0.02);
  }
  EXPECT_EQ(s_calls, "frame on frame off ");

  s_calls.clear();
  make("");
  EXPECT_EQ(s_calls, "frame on frame ") << "under a canvas that is on from the start";
}
