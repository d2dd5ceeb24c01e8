// Opens every registered screen with its sample data. A warning in the log fails it too.
#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/ScreenCheck.h"
#include "game/ui/framework/registry/ScreenStage.h"

namespace {
void Frames(Stage& stage, int count) {
  for (int i = 0; i < count; i++) {
    WaitForWorkers();
    stage.world.Frame(0.05);
  }
}
}  // namespace

TEST(Screens, OpenAndCanBeReadOnEveryKindOfDevice) {
  RegisterAllClasses();
  for (IVec2 size : {IVec2(1280, 720), IVec2(2400, 1080), IVec2(2048, 1536)}) {
    Stage stage;
    stage.canvases.SetScreen(size);
    for (const RegisteredScreen& screen : std::vector(RegisteredScreens())) {
      SCOPED_TRACE(screen.address + " at " + std::to_string(size.x) + " x " + std::to_string(size.y));
      ScreenStage shown;
      Task<Ref<IScreen>> opening = shown.Open(screen.address);
      for (int i = 0; i < 100 && !opening.Done(); i++) Frames(stage, 1);
      Object* object = stage.world.Named(screen.address);
      ASSERT_TRUE(opening.Succeeded() && object) << "it doesn't open";
      Frames(stage, 5);
      EXPECT_EQ(screen.unset(*object), std::vector<std::string>()) << "its template doesn't set these";
      EXPECT_EQ(UnreadableTexts(), std::vector<std::string>());
      EXPECT_EQ(SmallTargets(), std::vector<std::string>()) << "these are too small for a thumb";
    }
  }
}
