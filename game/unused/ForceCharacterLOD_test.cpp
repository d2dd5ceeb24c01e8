#include "game/unused/ForceCharacterLOD.h"

#include "engine/render/world/DetailLevels.h"
#include "engine/testing/Await.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/unused/UnusedTest.h"

namespace {
struct ForcedDistance : UnusedTest {
  TestGameData content;
};
}  // namespace

TEST_F(ForcedDistance, ShowsNewClothesAsFromThere) {
  RegisterFigureClasses();
  Ref<Character> trainer = world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"))->Get<Character>();
  trainer->object->Add<ForceCharacterLOD>();
  DetailLevels& levels = world.Create("Coat", trainer->object)->Add<DetailLevels>();
  levels.levels = {levels.object, {}};
  world.Frame(0.1);
  EXPECT_EQ(levels.level(), -1) << "as no camera looks";
  Await(trainer->Initialize(GameDataManager::Instance().Defaults->Skin_Female, {}));
  EXPECT_EQ(levels.level(), 0);
}
