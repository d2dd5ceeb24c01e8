#include <fmt/format.h>

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Lines.h"

namespace {
class ResizeCounter : public Component, public WatchesSize {
 public:
  int count = 0;
  void OnResize() override { count++; }
  COMPONENT(ResizeCounter, Component)
};

/// Puts its children on a diagonal, all in its first step.
class Stairs : public LayoutGroup {
 protected:
  void Measure(int axis) override {
    if (axis == 0)
      for (size_t i = 0; i < children().size(); i++)
        for (int each : {0, 1}) PlaceChild(children()[i], each, float(i) * 10, 10);
  }
  void Place(int) override {}
  COMPONENT(Stairs, LayoutGroup)
};

struct LayoutTest : testing::Test {
  Client client;
  Object* group = nullptr;
  LayoutTest() { RegisterClasses<ResizeCounter, Stairs>(); }

  /// A group of 300 x 100 with the children below it.
  void Build(const std::string& groupLine, std::string_view children) {
    Object& root =
        *client.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n  Object Group  at=bottomLeft size=300,100\n    + " +
                                               groupLine + "\n" + std::string(children)));
    group = root.Child("Group");
    client.world.Frame(0.01);
  }
  /// "left,bottom widthxheight" of each child, as seen from the group's lower left.
  std::string Places() {
    std::string places;
    for (Object* child : group->Children()) {
      if (!child->IsActive()) continue;
      auto corners = child->rect()->Corners();
      Vec2 low = corners[0], size = corners[2] - corners[0];
      places += fmt::format("{}{},{} {}x{}", places.empty() ? "" : " | ", low.x, low.y, size.x, size.y);
    }
    return places;
  }
};
}  // namespace

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
  const char* three = "    Image A  size=40,20\n    Image B  size=60,30\n    Image Gone  active=no\n    Image C  size=50,100\n";
  struct {
    const char *group, *children, *places;
  } cases[] = {
      {"Row  gap=10", three, "0,40 40x20 | 50,35 60x30 | 120,0 50x100"},
      {"Row  gap=10 padding=5,0,15,0 align=right place=top", three, "115,80 40x20 | 165,70 60x30 | 235,0 50x100"},
      {"Row  align=center", "    Image A  size=100,10\n      + Mask\n", "100,45 100x10"},
      {"Row  gap=10", "    Image A  at=fill\n    Image B  size=90,20\n    Image C  at=fill\n",
       "0,0 95x100 | 105,40 90x20 | 205,0 95x100"},
      {"Row", "    Image A  size=90,20\n    Image B\n      + LayoutItem  grow=1,0 preferred=-1,50\n",
       "0,40 90x20 | 90,25 210x50"},
      {"Row", "    Image A\n      + LayoutItem  preferred=300,20 min=50,-1\n    Image B  size=200,20\n",
       "0,40 100x20 | 100,40 200x20"},
      {"Column  gap=5", "    Image A  size=40,20\n    Image B  at=wideTop size=0,30\n", "130,80 40x20 | 0,45 300x30"},
      {"Grid  cellSize=90,20 spacing=10,5", "    Image A\n    Image B\n    Image C\n    Image D\n",
       "0,80 90x20 | 100,80 90x20 | 200,80 90x20 | 0,55 90x20"},
      {"Grid  cellSize=50,50 constraint=FixedRowCount count=2", "    Image A\n    Image B\n    Image C\n",
       "0,50 50x50 | 0,0 50x50 | 50,50 50x50"},
      {"Stairs", "    Image A\n    Image B\n", "0,90 10x10 | 10,80 10x10"},
  };
  for (auto& c : cases) {
    Build(c.group, c.children);
    EXPECT_EQ(Places(), c.places) << c.group << "\n" << c.children;
  }
}

TEST_F(LayoutTest, GroupsAndTextsFitTheirContentThroughSeveralLevels) {
  Build("Column  place=bottom", R"(    Object Inner
      + Row  gap=10 padding=5
      + Fit
      Label Text  text=Hello fontSize=20
        + Fit
      Object Dot  size=20,10
)");
  Label& text = *group->Find("Text")->Get<Label>();
  Vec2 small = text.PreferredSize(0), inner = group->Child("Inner")->rect()->size();
  EXPECT_EQ(inner, Vec2(small.x + 40, small.y + 10));
  text.SetText("Hello everybody");
  client.world.Frame(0.01);
  EXPECT_EQ(group->Child("Inner")->rect()->width(), text.PreferredSize(0).x + 40);
  EXPECT_GT(text.PreferredSize(0).x, small.x);
}

TEST_F(LayoutTest, ARestingGroupLetsItsChildrenMove) {
  Build("Row  gap=10", "    Image A  size=40,20\n    Image B  size=60,20\n");
  Object& first = *group->Child("A");
  first.transform.SetLocalPosition(first.transform.localPosition() + Vec3(0, 7, 0));
  client.world.Frame(0.01);
  EXPECT_EQ(Places(), "0,47 40x20 | 50,40 60x20");
  first.rect()->SetSize({80, 20});
  client.world.Frame(0.01);
  EXPECT_EQ(Places(), "0,40 80x20 | 90,40 60x20");
}

TEST_F(LayoutTest, LayoutNowIsDoneAtOnce) {
  Build("Row  gap=20", "    Image A  size=40,20\n    Image B  size=60,20\n");
  group->Child("A")->rect()->SetSize({50, 20});
  LayoutNow(*group);
  EXPECT_EQ(Places(), "0,40 50x20 | 70,40 60x20");
}

TEST_F(LayoutTest, WatchersHearOfNewSizesOnly) {
  Build("ResizeCounter", "    Image A  at=fill\n      + ResizeCounter\n");
  ResizeCounter& inner = *group->Child("A")->Get<ResizeCounter>();
  EXPECT_EQ(inner.count, 1);
  group->rect()->SetPosition({5, 5});
  client.world.Frame(0.01);
  EXPECT_EQ(inner.count, 1);
  group->rect()->SetSize({50, 50});
  client.world.Frame(0.01);
  EXPECT_EQ(inner.count, 2);
}
