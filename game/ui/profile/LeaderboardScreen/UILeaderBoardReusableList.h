#pragma once
#include "game/ui/framework/lists/UIReusableList.h"

/// Lists the players of a ranking (LeaderboardEntry), and the arenas between them (RankDef). Each of the two has its own
/// template.
class UILeaderBoardReusableList : public UIReusableList {
 protected:
  const Template& TemplateFor(int index) const override;

 private:
  Template playerBaseCell, arenaBaseCell;
  COMPONENT(UILeaderBoardReusableList, UIReusableList, FIELDS(playerBaseCell, arenaBaseCell))
};
