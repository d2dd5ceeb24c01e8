// Opens every registered screen with its sample data: a test for each. A warning in the log fails it too.
#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/app/classes.h"
#include "game/ui/framework/registry/ScreenCheck.h"
#include "game/ui/framework/registry/ScreenStage.h"

namespace {
std::vector<std::string> AllScreens() {
  RegisterAllClasses();
  std::vector<std::string> addresses;
  for (const RegisteredScreen& screen : RegisteredScreens()) addresses.push_back(screen.address);
  return addresses;
}

struct ScreenTest : testing::TestWithParam<std::string> {};
using Names = std::vector<std::string>;
}  // namespace

TEST_P(ScreenTest, OpensAndCanBeReadAndTouchedOnEveryKindOfDevice) {
  for (IVec2 size : {IVec2(1280, 720), IVec2(2400, 1080), IVec2(2048, 1536)}) {
    SCOPED_TRACE(std::to_string(size.x) + " x " + std::to_string(size.y));
    Stage stage;
    stage.canvases.SetScreen(size);
    ScreenStage shown;
    Object& screen = shown.Show(GetParam());
    for (int i = 0; i < 5; i++) {
      WaitForWorkers();
      stage.world.Frame(0.05);
    }
    EXPECT_EQ(FindScreen(GetParam())->unset(screen), Names()) << "its template doesn't set these";
    EXPECT_EQ(UnreadableTexts(), Names());
    EXPECT_EQ(SmallTargets(), Names()) << "these are too small for a thumb";
  }
}

INSTANTIATE_TEST_SUITE_P(Every, ScreenTest, testing::ValuesIn(AllScreens()), [](const auto& info) { return info.param; });
