#pragma once
#include "game/data/NewsService.h"

/// Which news the player has opened.
struct UISingleNewPopupModel : Owner {
  TitleNewsItem item;
};
