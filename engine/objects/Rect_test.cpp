#include "engine/objects/Rect.h"

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

TEST(Rect, TemplatesPlaceRectanglesAndAllReadsRightAtOnce) {
  World world;
  Template screen = ReadTemplate(R"(Object Screen  size=1000,500
  Object Fill    at=fill margin=10,20,30,40
  Object Bar     at=wideTop size=-100,80 pos=0,-10
  Object Corner  at=bottomRight pos=-5,5 size=50,60
  Object Nick    at=wideTop margin=148,16,300,0
  Object Small   size=10,10 pos=100,0 scale=2
)");
  Ref<Object> root = world.Instantiate(screen);
  struct Case {
    const char* name;
    Vec2 lowerLeft, upperRight;
  } cases[] = {{"Fill", {-490, -210}, {470, 230}},
               {"Bar", {-450, 160}, {450, 240}},
               {"Corner", {445, -245}, {495, -185}},
               {"Nick", {-352, 134}, {200, 234}},
               {"Small", {90, -10}, {110, 10}}};
  for (Case& c : cases) {
    auto corners = root->Child(c.name)->rect()->Corners();
    EXPECT_EQ(Vec2(corners[0]), c.lowerLeft) << c.name << " " << corners[0].x << " " << corners[0].y;
    EXPECT_EQ(Vec2(corners[2]), c.upperRight) << c.name << " " << corners[2].x << " " << corners[2].y;
  }
  root->rect()->SetSize({2000, 500});
  Rect& fill = *root->Child("Fill")->rect();
  EXPECT_EQ(fill.width(), 1960);
  fill.SetSize(0, 100);
  EXPECT_EQ(fill.width(), 100);
  fill.SetInsets(1, 2, 3, 4);
  EXPECT_EQ(fill.size(), Vec2(1996, 494));
  EXPECT_TRUE(fill.Contains({998 - 4, 0}));
  EXPECT_FALSE(fill.Contains({998, 0}));
}
