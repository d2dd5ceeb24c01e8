#include "game/unused/TargetGroupTracker.h"

#include "engine/testing/Await.h"
#include "game/data/TestGameData.h"
#include "game/figures/monsters/classes.h"
#include "game/unused/UnusedTest.h"

namespace {
struct GroupTracker : UnusedTest {
  TestGameData data;
};
}  // namespace

TEST_F(GroupTracker, GivesEachMonsterItsRoom) {
  RegisterMonsterFigures();
  Make(R"(Object Root
  CameraGroup Both  members=[Near Far]
    + TargetGroupTracker  minRadius=0.1
  Object Here  pos=0,0,-5
    CameraPivot Near
  Object There  pos=0,0,5
    CameraPivot Far
)");
  std::string emberkit = std::ranges::find(Tables().MonsterDefs.AsList(), "Emberkit", &MonsterDef::name)->ID();
  Ref<MonsterView> monster = Await(MonsterView::Create(MonsterSkinData(emberkit), root->Child("Here")));
  monster->ShowSprite();
  root->Child("Both")->Get<TargetGroupTracker>()->UpdateBounds();
  Frames(20, 0.1);
  const std::vector<float>& radii = root->Child("Both")->Get<CameraGroup>()->radii;
  ASSERT_EQ(radii.size(), 2u);
  EXPECT_FLOAT_EQ(radii[0], monster->bounds().size().y / 4);
  EXPECT_FLOAT_EQ(radii[1], 0.1f) << "nobody is there";
  EXPECT_NEAR(root->Find("Near")->transform.position().x, monster->GetWorldSpaceCenter().x, 0.01f);
  EXPECT_EQ(root->Find("Far")->transform.position(), Vec3(0, 0, 5));
}
