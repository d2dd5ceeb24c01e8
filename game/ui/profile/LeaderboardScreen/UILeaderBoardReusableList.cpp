#include "game/ui/profile/LeaderboardScreen/UILeaderBoardReusableList.h"

#include "game/contracts/OnlineData.h"

const Template& UILeaderBoardReusableList::TemplateFor(int index) const {
  return CellData()[size_t(index)].type() == typeid(LeaderboardEntry) ? playerBaseCell : arenaBaseCell;
}
