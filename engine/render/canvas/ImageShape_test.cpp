/*
 * Checks the quads that AddImage() makes for sliced, tiled and filled pictures, and the rectangles
 * from KeepAspect(). Panel() gives a picture with borders and a cut margin, while Surface() and
 * Covers() judge a shape by its size and by single points. Both expect clockwise corners, as
 * AddQuad() makes them; an anticlockwise fill has them the other way round. Tests that read
 * corners by index rely on quads coming row by row from the bottom left.
 */
#include "engine/render/canvas/ImageShape.h"

#include "engine/render/canvas/Atlas.h"
#include "engine/testing/Testing.h"

namespace {
/// A picture of 64 × 64 pixels with borders of 10. On the left 4 transparent pixels are cut off.
Sprite Panel() {
  Sprite sprite;
  sprite.texture = NewTexture(Picture(60, 64));
  sprite.visible = {60, 64};
  sprite.size = {64, 64};
  sprite.trimmed = {4, 0, 0, 0};
  sprite.border = {10, 10, 10, 10};
  return sprite;
}

/// The area of all quads together.
float Surface(const Shape& shape) {
  float twice = 0;
  for (size_t i = 0; i < shape.corners.size(); i++) {
    Vec2 a = shape.corners[i].place, b = shape.corners[i % 4 == 3 ? i - 3 : i + 1].place;
    // Adds up twice the signed surface, which is positive for clockwise corners. The repeated
    // corner of a triangle adds 0.
    twice += b.x * a.y - a.x * b.y;
  }
  return twice / 2;
}

bool Covers(const Shape& shape, Vec2 point) {
  for (size_t quad = 0; quad < shape.corners.size(); quad += 4) {
    bool inside = true;
    for (size_t i = 0; i < 4; i++) {
      Vec2 a = shape.corners[quad + i].place, b = shape.corners[quad + (i + 1) % 4].place;
      // With clockwise corners the point must lie to the right of each side or on it. A side
      // without length gives 0 and excludes nothing.
      inside &= (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x) <= 0;
    }
    if (inside) return true;
  }
  return false;
}
}  // namespace

TEST(ImageShapeTest, SlicedBordersKeepTheirSizeUntilThereIsNoRoom) {
  // In the last case two borders of 30 units don't fit into 40, so they shrink to 20 each, and the
  // margin from 12 to 8.
  struct {
    float width, pixelsPerUnit, leftEdge, innerLeft, innerRight;
  } cases[] = {{200, 1, 4, 10, 190}, {200, 1 / 3.f, 12, 30, 170}, {40, 1 / 3.f, 8, 20, 20}};
  Sprite panel = Panel();
  for (auto& c : cases) {
    Shape shape;
    AddImage(shape, &panel, {0, 0, c.width, 200}, {.type = ImageType::Sliced, .pixelsPerUnit = c.pixelsPerUnit}, {});
    EXPECT_FLOAT_EQ(shape.corners[0].place.x, c.leftEdge) << c.width;
    EXPECT_FLOAT_EQ(shape.corners[3].place.x, c.innerLeft) << c.width;
    // Without room for the centre the right border is the second quad of the row and not the
    // third.
    EXPECT_FLOAT_EQ(shape.corners[c.innerLeft < c.innerRight ? 8 : 4].place.x, c.innerRight) << c.width;
  }
}

TEST(ImageShapeTest, ABarWithBordersIsCutAndNotStretched) {
  // An amount of 0.02 fills 4 of 200 units, just the margin that was cut off, so there are no
  // quads. With 0.04 the bar ends at 8, inside the left border.
  struct {
    float amount;
    int origin;
    std::vector<float> places;  // the places of its lowest quads, from the left
  } cases[] = {{0.5f, 0, {4, 10, 100}}, {0.02f, 0, {}}, {0.04f, 0, {4, 8}}, {0.5f, 1, {100, 190, 200}}, {0, 0, {}}};
  Sprite panel = Panel();
  for (auto& c : cases) {
    Shape shape;
    ImageLook look{
        .type = ImageType::Filled, .fillMethod = FillMethod::Horizontal, .fillAmount = c.amount, .fillOrigin = c.origin};
    AddImage(shape, &panel, {0, 0, 200, 64}, look, {});
    std::vector<float> places;
    // The three rows have equally many quads, and the lowest comes first.
    for (size_t quad = 0; quad < shape.corners.size() / 3; quad += 4) {
      if (places.empty()) places.push_back(shape.corners[quad].place.x);
      places.push_back(shape.corners[quad + 3].place.x);
    }
    EXPECT_EQ(places, c.places) << c.amount;
  }
  Shape shape;
  // Squeezing the whole border into the bar would show its 6 visible pixels instead of 4.
  AddImage(shape, &panel, {0, 0, 200, 64}, {.type = ImageType::Filled, .fillMethod = FillMethod::Horizontal, .fillAmount = 0.04f},
           {});
  EXPECT_FLOAT_EQ((shape.corners[3].uv.x - shape.corners[0].uv.x) * Atlas::pageSide, 4) << "pixels in 4 units";
}

TEST(ImageShapeTest, TilesRepeatAtTheirSize) {
  Sprite sprite;
  sprite.texture = NewTexture(Picture(64, 64));
  sprite.visible = {64, 64};
  sprite.size = {64, 64};
  Shape shape;
  AddImage(shape, &sprite, {0, 0, 300, 128}, {.type = ImageType::Tiled, .pixelsPerUnit = 0.5f}, {});
  EXPECT_EQ(shape.corners.size(), 3 * 4u);  // two whole tiles of 128 and a part
  EXPECT_FLOAT_EQ(Surface(shape), 300 * 128);

  ExpectLog("they are enlarged");
  shape.Clear();
  // At their own size these would be 1000 by 1000 tiles.
  AddImage(shape, &sprite, {0, 0, 64000, 64000}, {.type = ImageType::Tiled}, {});
  EXPECT_LE(shape.corners.size(), 16000 * 4u);
}

TEST(ImageShapeTest, FillsUpToItsAmount) {
  // The two points lie on different sides of the fill's edge: a quarter of 100 units ends at 25,
  // between 24 and 26.
  struct {
    FillMethod method;
    int origin;
    bool clockwise;
    float amount;
    Vec2 covered, open;
  } cases[] = {
      {FillMethod::Horizontal, 0, true, 0.25f, {24, 50}, {26, 50}},
      {FillMethod::Horizontal, 1, true, 0.25f, {76, 50}, {74, 50}},
      {FillMethod::Vertical, 1, true, 0.25f, {50, 76}, {50, 74}},
      {FillMethod::Radial90, 0, true, 0.5f, {10, 90}, {90, 10}},    // around the lower left corner, upwards at first
      {FillMethod::Radial90, 2, false, 0.5f, {10, 90}, {90, 10}},   // around the upper right corner, to the left at first
      {FillMethod::Radial180, 0, true, 0.5f, {25, 50}, {75, 50}},   // around the lower edge's middle, to the left at first
      {FillMethod::Radial180, 1, true, 0.5f, {50, 75}, {50, 25}},   // around the left edge's middle, upwards at first
      {FillMethod::Radial360, 0, true, 0.25f, {25, 25}, {75, 75}},  // around the middle, from below to the left
      {FillMethod::Radial360, 2, true, 0.25f, {75, 75}, {25, 75}},  // around the middle, from above to the right
      {FillMethod::Radial360, 2, false, 0.25f, {25, 75}, {75, 75}},
  };
  for (auto& c : cases) {
    Shape shape;
    ImageLook look{.type = ImageType::Filled,
                   .fillMethod = c.method,
                   .fillAmount = c.amount,
                   .fillClockwise = c.clockwise,
                   .fillOrigin = c.origin};
    AddImage(shape, nullptr, {0, 0, 100, 100}, look, {});
    EXPECT_NEAR(std::abs(Surface(shape)), 10000 * c.amount, 1) << NameOf(c.method) << c.origin;
    // Covers() needs clockwise corners, so the second and the fourth are swapped.
    if (!c.clockwise)
      for (size_t i = 0; i < shape.corners.size(); i += 4) std::swap(shape.corners[i + 1], shape.corners[i + 3]);
    EXPECT_TRUE(Covers(shape, c.covered)) << NameOf(c.method) << c.origin;
    EXPECT_FALSE(Covers(shape, c.open)) << NameOf(c.method) << c.origin;
  }
}

TEST(ImageShapeTest, KeepsItsProportions) {
  EXPECT_EQ(KeepAspect({0, 0, 200, 100}, {50, 50}, {0.5f, 0.5f}), (Area{50, 0, 100, 100}));
  // The scale is the smaller of 2 and 4, and the pivot's 1 leaves all 100 free units below.
  EXPECT_EQ(KeepAspect({0, 0, 100, 200}, {50, 50}, {0, 1}), (Area{0, 100, 100, 100}));
  // A size of 0 has no proportions, so the area stays as it is.
  EXPECT_EQ(KeepAspect({0, 0, 100, 200}, {0, 0}, {0, 1}), (Area{0, 0, 100, 200}));
}
