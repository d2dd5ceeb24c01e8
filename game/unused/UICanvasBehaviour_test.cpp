#include "game/unused/UICanvasBehaviour.h"

#include "engine/objects/Classes.h"
#include "game/unused/UnusedTest.h"

namespace {
std::string s_calls;

struct Panel : UICanvasBehaviour {
  void OnCanvasEnabled() override { s_calls += "on "; }
  void OnCanvasDisabled() override { s_calls += "off "; }
  void OnUpdateWithParentCanvasEnabled() override { s_calls += "frame "; }
  COMPONENT(Panel, UICanvasBehaviour)
};
struct CanvasBehaviours : UnusedTest {};
}  // namespace

TEST_F(CanvasBehaviours, WorkOnlyWhileTheirCanvasShows) {
  RegisterClasses<Panel>();
  auto make = [&](const std::string& members) {
    Make("Canvas Hud" + members + "\n  + CanvasCallbackManager\n  Panel Inner\n");
    Frames(2);
  };
  make("  enabled=no");
  EXPECT_FALSE(root->Child("Inner")->Get<Canvas>()->enabled());
  s_calls.clear();
  for (bool on : {true, false}) {
    root->Get<Canvas>()->SetEnabled(on);
    Frames(2);
  }
  EXPECT_EQ(s_calls, "frame on frame off ");

  s_calls.clear();
  make("");
  EXPECT_EQ(s_calls, "frame on frame ") << "under a canvas that is on from the start";
}
