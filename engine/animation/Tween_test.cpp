#include "engine/animation/Tween.h"

#include "engine/base/Number.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
struct TweenTest : testing::Test {
  World world;
  Object& object = *world.Create("Ball");
  std::string told;
  Tween::Step Tell() {
    return [this](float value) { told += Shortest(value) + " "; };
  }
  std::string After(double seconds) {
    world.Frame(seconds);
    return std::exchange(told, {});
  }
};
}  // namespace

TEST_F(TweenTest, StepsInItsPhaseAndNeverInsideTheCall) {
  Tween tween = Tween(object, 0, 10, 0.2f, Tell()).SetEase(Ease::InQuad).Then([this] { told += "done"; });
  EXPECT_EQ(told, "");
  EXPECT_EQ(After(0.05), "0.625 ");
  EXPECT_EQ(After(0.05), "2.5 ");
  tween.SetDuration(0.1f);  // half of the way is done, so the rest takes 0.05 s
  EXPECT_EQ(After(0.025), "5.625 ");
  EXPECT_EQ(After(0.1), "10 done");
  EXPECT_FALSE(tween.Running());

  Tween(object, 3, 4, 0, Tell()).Then([this] {
    told += "flag ";
    Tween(object, 5, 6, 0, Tell());
  });
  EXPECT_EQ(told, "");
  EXPECT_EQ(After(0), "4 flag ");
  EXPECT_EQ(After(0), "6 ");
}

TEST_F(TweenTest, PassesAreCountedHoweverLongAFrameIs) {
  int count = 0;
  Tween(object, 0, 1, 0.125f, Tell()).Repeat(5, [&] { count++; });
  EXPECT_EQ(After(0.3125), "1 1 0.5 ");
  EXPECT_EQ(count, 2);
  EXPECT_EQ(After(0.25), "1 1 0.5 ");
  EXPECT_EQ(After(0.3125), "1 ");
  EXPECT_EQ(count, 5);
  Tween endless = Tween(object, 0, 1, 0, Tell()).Repeat(-1);
  EXPECT_EQ(After(0.1) + After(0.1), "1 1 ");
  endless.Cancel();

  Tween(object, 1, 2, 0.1f, Tell()).ThereAndBack();
  EXPECT_EQ(After(0.05), "1.5 ");
  EXPECT_EQ(After(0.1), "2 1.5 ");
  EXPECT_EQ(After(0.1), "1 ");
}

TEST_F(TweenTest, EndsQuietly) {
  Tween self;
  self = Tween(object, 0, 1, 1, [&, text = std::string(40, 'x')](float) {
           self.Cancel();
           told += text.substr(0, 1);
         }).Then([this] { told += "never"; });
  Tween lost(object, 0, 1, 1, [this](float) { told += "never"; });
  Task<> waiting = lost.Finished();
  Tween(object, 0, 1, 0.01f, [](float) { throw std::runtime_error("oops"); }).Then([this] { told += "y"; });
  ExpectLog("a tween of Ball failed: oops");
  Tween(object, 0, 1, 0.01f, [this](float) { world.Destroy(&object); }).Then([this] { told += "never"; });
  lost.Cancel();
  EXPECT_EQ(After(0.1), "xy");
  EXPECT_EQ(After(0.1), "");
  EXPECT_TRUE(waiting.Done());
  EXPECT_FALSE(waiting.Succeeded());
}

TEST_F(TweenTest, ObjectsMoveFromWhereTheyAreThen) {
  object.transform.SetPosition({1, 0, 0});
  Object& child = *world.Create("Child", &object);
  Task<> arrived = MoveLocalTo(child, {2, 4, 0}, 1).Finished();
  ScaleTo(child, Vec3(3), 0.5f);
  TurnTo(child, FromEuler({0, 90, 0}), 0.5f);
  child.transform.SetPosition({1, 2, 0});
  After(0.25);
  EXPECT_EQ(child.transform.localScale(), Vec3(2));
  EXPECT_NEAR(child.transform.forward().x, std::sqrt(0.5), 1e-5);
  After(0.25);
  EXPECT_NEAR(glm::length(child.transform.position() - Vec3(2, 3, 0)), 0, 1e-4);
  for (int i = 0; i < 3; i++) After(0.25);
  EXPECT_TRUE(arrived.Succeeded());
  EXPECT_EQ(child.transform.localPosition(), Vec3(2, 4, 0));
}

TEST_F(TweenTest, CancellingTheScenesLeavesTheSurvivors) {
  Object &layer = *world.Create("Layer"), &panel = *world.Create("Panel", &layer), &inner = *world.Create("Inner", &object);
  world.SurviveScenes(layer);
  Tween(panel, 0, 1, 1, Tell());
  Tween(inner, 5, 6, 1, Tell());
  Owner service;
  Tween(service, 7, 8, 1, Tell());
  CancelTweens(world);
  EXPECT_EQ(After(0.25), "0.25 7.25 ");
  CancelTweens(layer);
  EXPECT_EQ(After(0.25), "7.5 ");
}
