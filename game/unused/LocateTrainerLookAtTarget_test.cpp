#include "game/unused/LocateTrainerLookAtTarget.h"

#include "engine/testing/Await.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/unused/UnusedTest.h"

namespace {
struct LookAtTarget : UnusedTest {
  TestGameData content;
};
}  // namespace

TEST_F(LookAtTarget, IsAsHighAsItsTrainersHead) {
  RegisterFigureClasses();
  Make(R"(Object Root
  TrainerCharacter Trainer
  Object Target
    + LocateTrainerLookAtTarget  character=Trainer maleOption=Boy femaleOption=Girl
  Object Boy  pos=0,2,0
  Object Girl  pos=0,1,0
)");
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  for (auto& [skin, height] : {std::pair(defaults.Skin_Male, 2.f), std::pair(defaults.Skin_Female, 1.f)}) {
    Await(At("Trainer").Get<Character>()->Initialize(skin, {}));
    EXPECT_EQ(At("Target").transform.position().y, height);
  }
}
