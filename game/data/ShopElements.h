#pragma once
// Rules over the mall's goods that its screens and its service share.
#include "game/data/UserData.h"
#include "game/records/shop/Shop.h"

/// When it goes; the smallest date: never. Shelves and what lies on them go a second early, so that nobody buys what is gone.
DateTime EndOf(const Element& element);
/// Whether the shop has something else by now: shortly after they went, since at their end it would send the same ones again.
/// Goods and offers by their own end, everything else with the first of its children.
bool IsExpired(const Element& element);

/// One race has evolved into the other, or both are the same.
bool AreOfOneLine(std::string_view race, std::string_view other);
/// Who eats the candy that is sold: the monster that the entry's CustomData names, else the first of its race or of what that
/// evolves from or to. May be none.
std::shared_ptr<MonsterData> EaterOf(const std::map<std::string, std::string>& customData, const UserData& player);
