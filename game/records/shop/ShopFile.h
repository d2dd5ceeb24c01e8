#pragma once
#include "game/records/shop/Shop.h"

/// Reads the mall's goods from the file in which people write them: the shop's tree with short class names. "Every" ("day" or
/// "week") lets the children of a shelf take turns: "Shows" of them can be seen, and the first "Always" never change. "FirstDays"
/// says for how many days after the first visit something is on sale.
Shop ReadShopFile(const std::string& text, const DateTime& now, const DateTime& firstVisit);
