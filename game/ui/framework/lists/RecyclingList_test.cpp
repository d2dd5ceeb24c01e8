#include "game/ui/framework/lists/RecyclingList.h"

#include "engine/objects/Classes.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
int s_updates = 0;

struct NumberCell : ReuseScroller::BaseCell<int> {
  int shown = -1;
  void UpdateContent(const int& item) override { shown = item, s_updates++; }
  COMPONENT(NumberCell, ReuseScroller::BaseCell<int>)
};
struct NumberList : UIReusableListGeneric<int> {
  COMPONENT(NumberList, UIReusableListGeneric<int>)
};
struct AnyCell : BaseCell {
  std::type_index shown = typeid(void);
  void UpdateContent(const CellItem& item) override { shown = item.type(); }
  COMPONENT(AnyCell, BaseCell)
};

struct RecyclingListTest : testing::Test {
  Client client;
  Ref<Object> root;

  RecyclingListTest() {
    SampleMenu::Prepare();
    RegisterClasses<NumberCell, NumberList, AnyCell>();
  }
  /// `list` may also contain members of the list, after its class.
  void Build(const std::string& axis, const std::string& list) {
    root = client.world.Instantiate(
        ReadTemplate("Canvas Root  reference=0,0\n  ScrollView List  at=bottomLeft size=1000,1000 axis=" + axis + "\n    + " +
                     list + " cellTemplate=Cell\nNumberCell Cell  size=200,200\nAnyCell Other  size=200,200\n"));
    Frames(2);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) client.world.Frame(0.02);
  }
  Object& View() { return *root->Child("List"); }
  ScrollView& Scroll() { return *View().Get<ScrollView>(); }
  NumberList& List() { return *View().Get<NumberList>(); }
  static std::vector<int> Numbers(int count) {
    std::vector<int> numbers;
    for (int i = 0; i < count; i++) numbers.push_back(i);
    return numbers;
  }
  /// Gives the lower left corners of the visible cells, by the numbers that they show.
  std::map<int, Vec2> Shown() {
    std::map<int, Vec2> places;
    for (NumberCell* cell : View().AllBelow<NumberCell>()) places[cell->shown] = cell->object->rect()->Corners()[0];
    return places;
  }
};
}  // namespace

TEST_F(RecyclingListTest, ShowsAllThatIsLeftAfterItWasScrolled) {
  Build("vertical", "NumberList");
  List().SetCellData(Numbers(40));
  Scroll().SetPosition(1, 0);
  Frames(5);
  List().CellData().resize(3);
  List().ReloadData(false);
  Frames(40);
  EXPECT_EQ(Shown().size(), 3u);
  List().SetCellData(Numbers(9));
  Scroll().SetPosition(1, 0);
  Frames(5);
  View().rect()->SetSize({1000, 2500});  // as if a phone was unfolded
  Frames(40);
  EXPECT_EQ(Shown().size(), 9u);
}

TEST_F(RecyclingListTest, ShowsEveryItemInItsPlaceInAllFourDirections) {
  for (int axis : {0, 1})
    for (bool reverse : {false, true}) {
      SCOPED_TRACE(std::string(axis ? "vertical" : "horizontal") + (reverse ? ", reversed" : ""));
      Build(axis ? "vertical" : "horizontal",
            std::string("NumberList  contentPadding=11,22,33,44 scrollReverse=") + (reverse ? "yes" : "no"));
      List().SetCellData(Numbers(50));
      bool startsHigh = (axis == 1) != reverse;
      float before = axis ? (reverse ? 44 : 22) : (reverse ? 33 : 11), length = 50 * 220 - 20 + (axis ? 66 : 44);
      EXPECT_EQ(Scroll().content()->rect()->size()[axis], length);
      // Scrolls to the end in small steps, back in larger ones, and then from one end to the other at once.
      std::vector<float> ways;
      for (float way = 0; way < length - 1000; way += 130) ways.push_back(way);
      for (float way = length - 1000; way > 0; way -= 570) ways.push_back(way);
      ways.insert(ways.end(), {length - 1000, 0});
      for (float way : ways) {
        float share = way / (length - 1000);
        Scroll().SetPosition(axis, startsHigh ? 1 - share : share);
        Frames(1);
        std::map<int, Vec2> shown = Shown();
        EXPECT_LE(shown.size(), 6u);
        for (int item = 0; item < 50; item++) {
          float start = before + float(item) * 220 - way;
          if (start + 200 <= 0 || start >= 1000) continue;
          ASSERT_TRUE(shown.count(item)) << item << " at " << way;
          EXPECT_NEAR(shown[item][axis], startsHigh ? 1000 - start - 200 : start, 0.01) << item << " at " << way;
          EXPECT_EQ(shown[item][1 - axis], axis ? 11 : 44);
        }
      }
      client.world.Destroy(root);
    }
}

TEST_F(RecyclingListTest, ChangesEachCellOnceHoweverFarItScrolls) {
  Build("vertical", "NumberList");
  List().SetCellData(Numbers(10000));
  s_updates = 0;
  Scroll().SetPosition(1, 0);
  Frames(1);
  EXPECT_EQ(s_updates, 5);
  EXPECT_TRUE(Shown().count(9999));
}

TEST_F(RecyclingListTest, RefreshesInPlaceOrStartsAnew) {
  Build("vertical", "NumberList");
  EXPECT_TRUE(List().Cells().empty());
  List().SetCellData(Numbers(20));
  Scroll().SetPosition(1, 0.5f);
  Frames(1);
  std::map<int, Vec2> before = Shown();
  List().CellData().resize(10);
  for (int& item : List().CellData()) item += 100;
  List().ReloadData(false);
  EXPECT_EQ(Shown().at(109), before.at(9));
  EXPECT_EQ(Shown().count(10), 0u);  // isn't visible any more
  List().CellData() = Numbers(3);
  List().ReloadData(true);
  EXPECT_EQ(Shown().size(), 3u);
  EXPECT_EQ(Shown().at(0), Vec2(0, 800));
  List().SetCellData({});
  Frames(2);
  EXPECT_TRUE(Shown().empty());
}

TEST_F(RecyclingListTest, FillsWhenItWakesAndWhenItGrows) {
  Build("vertical active=no", "NumberList");
  List().SetCellData(Numbers(20));
  View().SetActive(true);
  EXPECT_EQ(Shown().size(), 5u);
  View().rect()->SetSize({1000, 400});
  Frames(1);
  View().rect()->SetSize({1000, 1500});
  Frames(1);
  EXPECT_EQ(Shown().size(), 7u);
  EXPECT_EQ(Shown().at(0), Vec2(0, 1300));
}

TEST_F(RecyclingListTest, ScrollsToAnItem) {
  Build("vertical", "NumberList  contentPadding=50");
  List().SetCellData(Numbers(50));
  struct Case {
    int asked, shown;
    float top;  // distance from the view's upper edge
  };
  for (Case c : {Case{10, 10, 20}, {0, 0, 50}, {-3, 0, 50}, {80, 0, 50}, {49, 49, 750}}) {
    List().SetPosition(c.asked);
    ASSERT_TRUE(Shown().count(c.shown)) << c.asked;
    EXPECT_NEAR(Shown()[c.shown].y, 1000 - c.top - 200, 0.01) << c.asked;
  }
}

TEST_F(RecyclingListTest, PlacesSeveralSideBySide) {
  Build("vertical", "NumberList  numCellsPerRow=3 contentPadding=10");
  List().SetCellData(Numbers(7));
  EXPECT_EQ(Shown().size(), 7u);
  EXPECT_EQ(Shown().at(5), Vec2(450, 570));
  EXPECT_EQ(Shown().at(6), Vec2(10, 350));
}

TEST_F(RecyclingListTest, MakesANewCellForAnotherKind) {
  Build("vertical", "UIReusableList");
  UIReusableList& list = *View().Get<UIReusableList>();
  list.SetCellTemplate(ReadTemplate("AnyCell Cell  size=200,200\n"));
  std::vector<std::any> items;
  for (int i = 0; i < 20; i++) i % 7 ? items.push_back(i) : items.push_back(std::string("arena"));
  list.SetCellData(items);
  for (float position : {1.f, 0.9f, 0.7f, 0.f, 0.8f}) {
    Scroll().SetPosition(1, position);
    Frames(1);
    for (AnyCell* cell : View().AllBelow<AnyCell>())
      EXPECT_EQ(cell->shown, cell->dataIndex % 7 ? typeid(int) : typeid(std::string));
  }
  EXPECT_THROW(CellItem(items[0]).As<int>(), std::logic_error);
}
