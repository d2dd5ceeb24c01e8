#include "game/unused/PooledGridLayoutScript.h"

#include "engine/objects/Classes.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/unused/UnusedTest.h"

namespace {
struct NumberCell : Component {
  int shown = -1;
  COMPONENT(NumberCell, Component)
};
struct NumberGrid : PooledGridLayoutScript<NumberCell> {
  COMPONENT(NumberGrid, PooledGridLayoutScript<NumberCell>)
};
struct TwentyNumbers : Owner, IPooledGridLayoutDataSource<NumberCell> {
  int left = 0;
  int numberOfCells() override { return 20; }
  void cellSetup(int index, NumberCell& cell) override { cell.shown = index; }
  void cellWillBeRepurposed(NumberCell&) override { left++; }
};
struct PooledGrid : UnusedTest {};
}  // namespace

TEST_F(PooledGrid, AsksItsSourceWhatShows) {
  RegisterClasses<NumberCell, NumberGrid>();
  MakeOnCanvas(
      "  ScrollView List  at=bottomLeft size=1000,1000 axis=horizontal\n    + NumberGrid  cellTemplate=Cell numCellsPerRow=2\n"
      "NumberCell Cell  size=200,200\n");
  Owned<TwentyNumbers> numbers = ::Make<TwentyNumbers>();
  At("List").Get<NumberGrid>()->SetDataSource(numbers);
  auto place = [&](int number) {
    for (NumberCell* cell : At("List").AllBelow<NumberCell>())
      if (cell->shown == number) return Vec2(cell->object->rect()->Corners()[0]);
    return Vec2(-1);
  };
  EXPECT_EQ(place(3), Vec2(220, 580));
  At("List").Get<ScrollView>()->SetPosition(0, 1);
  Frames(1);
  EXPECT_EQ(place(19), Vec2(800, 580));
  EXPECT_GT(numbers->left, 0);
}
