#pragma once
#include "game/records/shop/Shop.h"

/// The mall's goods as people write them: the shop's tree with short class names. What is replaced says "Every": "day" or "week";
/// of such a shelf's children the first "Always" stay and the others take turns, so that "Shows" lie there. "FirstDays" is how
/// long a new player has the chance.
Shop ReadShopFile(const std::string& text, const DateTime& now, const DateTime& firstVisit);
