/*
 * Checks how a DrawList fills its batches and corners, without drawing anything. The tests add
 * plain rectangles or sprites, some of them within clips, and compare batches, corner places and
 * opacities with numbers worked out by hand. The corners of a quad go clockwise from the lower
 * left, so index 2 of each four is the upper right.
 */
#include "engine/render/canvas/DrawList.h"

#include "engine/render/canvas/ImageShape.h"
#include "engine/testing/Testing.h"

namespace {
const Placing inPlace(1, 0, 0, 1, 0, 0);

Shape Plain(Area area, Colour colour = {}) {
  Shape shape;
  AddImage(shape, nullptr, area, {}, colour);
  return shape;
}
}  // namespace

TEST(DrawListTest, ElementsJoinUntilTheTextureOrMaterialChanges) {
  Asset<Sprite> small = Sprite::Of(NewTexture(Picture(40, 40)));
  Asset<Sprite> large = Sprite::Of(NewTexture(Picture(900, 40)));
  DrawList list;
  auto add = [&](const Asset<Sprite>& sprite) {
    Shape shape;
    AddImage(shape, sprite.Get(), {0, 0, 50, 50}, {}, {});
    list.Add(shape, inPlace);
  };
  // The small sprites and the missing one share the atlas and make one batch, the two large ones
  // another. The last small one needs a third, since joining the first would put it below the
  // large ones.
  for (auto& sprite : {small, {}, small, large, large, small}) add(sprite);
  ASSERT_EQ(list.batches().size(), 3u);
  EXPECT_EQ(list.batches()[0].quadCount, 3u);
  EXPECT_EQ(list.batches()[1].texture, large->texture);
}

TEST(DrawListTest, ClipsCutQuadsWithoutMoreDrawCalls) {
  DrawList list;
  list.Add(Plain({0, 0, 10, 10}), inPlace);
  list.PushClip({0, 0, 100, 50}, inPlace);
  // This clip spans 20 to 120, so together with the first one only 20 to 100 by 0 to 50 remains.
  list.PushClip({0, 0, 100, 100}, Placing(1, 0, 0, 1, 20, 0));
  list.Add(Plain({0, 0, 100, 100}), inPlace);
  list.Add(Plain({0, 0, 10, 10}), inPlace);  // outside of the visible area
  list.PopClip();
  list.PopClip();
  ASSERT_EQ(list.batches().size(), 1u);
  ASSERT_EQ(list.corners().size(), 8u);
  EXPECT_EQ(list.corners()[4].place, Vec2(20, 0));
  EXPECT_EQ(list.corners()[6].place, Vec2(100, 50));
}

TEST(DrawListTest, SoftClipsFadeOutTowardsTheirEdge) {
  DrawList list;
  // Doubled, the top edge is at 200 and fading begins at 180. At 190 half of the opacity is left,
  // 128 of 255, and a quad that reaches there is split at 180.
  list.PushClip({0, 0, 100, 100}, Placing(2, 0, 0, 2, 0, 0), {0, 10, 0, 0});
  list.PushClip({0, 0, 100, 100}, Placing(2, 0, 0, 2, 0, 0));
  list.Add(Plain({0, 0, 100, 90}), Placing(2, 0, 0, 2, 0, 0));  // it doesn't reach the soft edge
  ASSERT_EQ(list.corners().size(), 4u);
  list.Add(Plain({0, 0, 100, 95}), Placing(2, 0, 0, 2, 0, 0));
  ASSERT_EQ(list.corners().size(), 12u);
  for (size_t i = 4; i < 12; i++) {
    const ShapeCorner& corner = list.corners()[i];
    EXPECT_EQ(corner.colour.a, corner.place.y == 190 ? 128 : 255) << corner.place.y;
  }
}

TEST(DrawListTest, ATurnedClipWorksThroughAMask) {
  DrawList list;
  list.PushClip({0, 0, 100, 100}, Placing(0.6f, 0.8f, -0.8f, 0.6f, 0, 0));
  list.Add(Plain({0, 0, 10, 10}), inPlace);
  list.PopClip();
  ASSERT_EQ(list.batches().size(), 3u);
  EXPECT_EQ(list.batches()[0].kind, DrawList::Batch::Kind::RaiseMask);
  EXPECT_EQ(list.batches()[1].masks, 1);
  EXPECT_EQ(list.batches()[2].kind, DrawList::Batch::Kind::LowerMask);
}

TEST(DrawListTest, EdgesAreSharpAndLettersKeepTheirDistances) {
  DrawList list;
  list.Add(Plain({0, 0, 10, 10}), Placing(1.25f, 0, 0, 1.25f, 0.4f, 0.6f));
  EXPECT_EQ(list.corners()[0].place, Vec2(0, 1));
  EXPECT_EQ(list.corners()[2].place, Vec2(13, 13));

  list.Clear();
  Shape letters = Plain({0, 0, 10, 10});
  letters.letterScale = 1.25f;
  // The start is rounded from 7.499 to 7, and the letters, already in pixels, keep their width of
  // 10.
  list.Add(letters, Placing(1.25f, 0, 0, 1.25f, 7.499f, 0));
  EXPECT_EQ(list.corners()[0].place, Vec2(7, 0));
  EXPECT_EQ(list.corners()[2].place, Vec2(17, 10));
  list.Add(letters, Placing(2.5f, 0, 0, 2.5f, 0.25f, 0));  // letters of another size aren't moved to whole pixels
  EXPECT_EQ(list.corners()[6].place, Vec2(20.25f, 20));
}
