#pragma once
#include "game/ui/framework/lists/UIReusableList.h"

/// The ranking: rows of players (LeaderboardEntry), and of arenas between them (RankDef), each from its own template.
class UILeaderBoardReusableList : public UIReusableList {
 protected:
  const Template& TemplateFor(int index) const override;

 private:
  Template playerBaseCell, arenaBaseCell;
  COMPONENT(UILeaderBoardReusableList, UIReusableList, FIELDS(playerBaseCell, arenaBaseCell))
};
