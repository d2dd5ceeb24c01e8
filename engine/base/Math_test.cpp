#include "engine/base/Math.h"

#include "engine/base/Curve.h"
#include "engine/base/FromText.h"
#include "engine/base/Random.h"
#include "engine/testing/Testing.h"

namespace {
::testing::AssertionResult Near(Vec3 a, Vec3 b) {
  if (glm::length(a - b) < 1e-4f) return ::testing::AssertionSuccess();
  return ::testing::AssertionFailure() << a.x << "," << a.y << "," << a.z << " is not " << b.x << "," << b.y << "," << b.z;
}
}  // namespace

TEST(Math, Turns) {
  EXPECT_TRUE(Near(TurnAbout({0, 1, 0}, 90) * Vec3(0, 0, 1), {1, 0, 0}));
  EXPECT_TRUE(Near(LookRotation({1, 0, 0}) * Vec3(0, 0, 1), {1, 0, 0}));
  EXPECT_TRUE(Near(LookRotation({1, 0, 0}) * Vec3(0, 1, 0), {0, 1, 0}));
  EXPECT_TRUE(Near(LookRotation({0, -2, 0}) * Vec3(0, 0, 1), {0, -1, 0}));
  EXPECT_TRUE(Near(LookRotation({0, 0, 0}) * Vec3(0, 0, 1), {0, 0, 1}));
  for (Vec3 degrees : {Vec3(10, 20, 30), Vec3(-80, 170, -100), Vec3(90, 30, 0), Vec3(-90, -45, 0)})
    EXPECT_TRUE(Near(ToEuler(FromEuler(degrees)), degrees));
  Quat half = LerpTurn(FromEuler({0, 170, 0}), FromEuler({0, -170, 0}), 0.5f);
  EXPECT_TRUE(Near(half * Vec3(0, 0, 1), {0, 0, -1}));
}

TEST(Math, Ways) {
  EXPECT_EQ(Normalized(Vec3(0.9e-5f, 0, 0)), Vec3(0));
  EXPECT_TRUE(AlmostEqual({1, 2, 3}, {1, 2, 3.000001f}));
  EXPECT_EQ(MoveTowards(1, 5, 3), 4);
  EXPECT_EQ(MoveTowards(Vec3(0), Vec3(0, 3, 4), 5), Vec3(0, 3, 4));
  EXPECT_EQ(MoveTowards(Vec3(0), Vec3(0, 0, 4), -1), Vec3(0, 0, -1));
  EXPECT_EQ(MoveTowards(Vec3(1), Vec3(1), -1), Vec3(1));
  EXPECT_EQ(Remap(15, 0, 10, 0, 100), 150);
  EXPECT_EQ(DistanceOnGround({0, 9, 0}, {3, 0, 4}), 5);
}

TEST(Math, SmoothDampArrivesAlikeAtAnyFrameRate) {
  auto glide = [](int frames) {
    Vec3 place(0), velocity(0);
    for (int i = 0; i < frames; i++) {
      place = SmoothDamp(place, Vec3(1), velocity, 0.5f, 1.0f / float(frames));
      EXPECT_LE(place.x, 1);
    }
    return place.x;
  };
  EXPECT_GT(glide(60), 0.9f);
  EXPECT_NEAR(glide(60), glide(7), 1e-4);
}

TEST(Curve, KeysAndEases) {
  Curve jump;
  ASSERT_EQ(FromText("0=0 0.5=1 ease=outQuad 1=0 ease=inQuad", jump), "");
  EXPECT_FLOAT_EQ(jump.At(0.25f), 0.75f);
  EXPECT_FLOAT_EQ(jump.At(0.75f), 0.75f);
  EXPECT_EQ(jump.At(-1), 0);
  EXPECT_EQ(jump.At(0.5f), 1);
  EXPECT_EQ(jump.At(9), 0);
  Gradient fade;
  ASSERT_EQ(FromText("0=white 1=#ffffff00", fade), "");
  EXPECT_EQ(fade.At(0.5f), (Colour{1, 1, 1, 0.5f}));
  EXPECT_EQ(FromText("0=0 0=1", jump), "0=1: each time must be later than the one before");
  EXPECT_NE(FromText("0=0 1=x", jump), "");
  for (auto& [name, ease] : EnumNames(static_cast<Ease*>(nullptr))) {
    EXPECT_NEAR(Eased(ease, 0), 0, 1e-3) << name;
    EXPECT_NEAR(Eased(ease, 1), 1, 1e-3) << name;
    for (float t = 0; t < 1; t += 0.01f) EXPECT_NEAR(Eased(ease, t), Eased(ease, t + 0.01f), 0.25f) << name << t;
  }
}

TEST(FromText, Colours) {
  Colour colour;
  for (const char* orange : {"#f80", "#f80f", "#ff8800", "#ff8800ff"}) {
    EXPECT_EQ(FromText(orange, colour), "");
    EXPECT_EQ(colour, (Colour{1, 136 / 255.f, 0, 1})) << orange;
  }
  for (const char* bad : {"", "#", "#12", "#12345", "#ggg", "#123456789", "ff8800", "pink "})
    EXPECT_NE(FromText(bad, colour), "") << bad;
}

TEST(FromText, RangesAndTurns) {
  Range range;
  EXPECT_EQ(FromText("24..40", range), "");
  EXPECT_EQ(range, (Range{24, 40}));
  EXPECT_EQ(FromText("24", range), "expected a range like 24..40, not 24");
  Quat turn;
  EXPECT_EQ(FromText("90", turn), "");
  EXPECT_TRUE(Near(turn * Vec3(1, 0, 0), {0, 1, 0}));
}

TEST(Random, SeededSequencesRepeatEverywhere) {
  Random dice{7};
  std::vector<int> rolls;
  for (int i = 0; i < 8; i++) rolls.push_back(dice.Whole(1, 6));
  EXPECT_EQ(rolls, (std::vector<int>{3, 1, 6, 4, 3, 2, 3, 2}));
  int seen = 0;
  for (int i = 0; i < 1000; i++) {
    seen |= 1 << (Random().Whole(-1, 2) + 1);
    EXPECT_LE(glm::length(Random().InSphere()), 1);
    EXPECT_NEAR(glm::length(Random().OnSphere()), 1, 1e-5);
  }
  EXPECT_EQ(seen, 15);
  Random().Whole(INT32_MIN, INT32_MAX);
}
