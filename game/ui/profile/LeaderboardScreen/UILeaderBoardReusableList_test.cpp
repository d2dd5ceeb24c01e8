#include "game/ui/profile/LeaderboardScreen/UILeaderBoardReusableList.h"

#include "engine/objects/Classes.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/contracts/OnlineData.h"
#include "game/records/tables/RewardDefs.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct RankingRow : BaseCell {
  std::string shown;
  void UpdateContent(const CellItem& item) override {
    shown = item.type() == typeid(RankDef) ? "arena" : item.As<LeaderboardEntry>().DisplayName;
  }
  COMPONENT(RankingRow, BaseCell)
};
}  // namespace

TEST(UILeaderBoardReusableLists, MixPlayersAndArenas) {
  Client client;
  SampleMenu::Prepare();
  RegisterClasses<UILeaderBoardReusableList, RankingRow>();
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=0,0
  UILeaderBoardReusableList List  at=bottomLeft size=400,600 spacing=10 playerBaseCell=Player arenaBaseCell=Arena
RankingRow Player  size=400,100
RankingRow Arena  size=400,40
)"));
  client.world.Frame(0.02);
  UILeaderBoardReusableList& list = *root->Below<UILeaderBoardReusableList>();
  std::vector<std::any> rows;
  for (int i = 0; i < 30; i++) {
    LeaderboardEntry player;
    player.DisplayName = std::to_string(i);
    rows.push_back(i % 3 ? std::any(player) : std::any(RankDef()));
  }
  list.SetCellData(rows);
  list.SetPosition(15);  // there are five arenas and ten players before it
  for (const Ref<Object>& cell : list.Cells()) {
    int index = cell->Get<RankingRow>()->dataIndex;
    EXPECT_EQ(cell->Get<RankingRow>()->shown, index % 3 ? std::to_string(index) : "arena");
    EXPECT_EQ(cell->rect()->height(), index % 3 ? 100 : 40);
    if (index == 15) {
      EXPECT_NEAR(cell->rect()->Corners()[1].y, 590, 0.01);
    }
  }
}
