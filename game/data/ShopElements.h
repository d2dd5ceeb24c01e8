#pragma once
// Functions for the mall's goods that its screens and its service need.
#include "game/data/UserData.h"
#include "game/records/shop/Shop.h"

/// Gives when something can't be bought any more. `DateTime::min` means never. Shelves and single goods end a second early, so
/// that nobody buys them too late.
DateTime EndOf(const Element& element);
/// Whether the shop already has other goods instead. This begins a little after their end, because the server would still send
/// the old ones before. A shelf or tab is expired as soon as one of its children is.
bool IsExpired(const Element& element);

/// Whether the races are the same, or belong to one line of evolutions.
bool AreOfOneLine(std::string_view race, std::string_view other);
/// Finds the monster that gets the candy: the one that CustomData names, or else the first that belongs to its race's line of
/// evolutions. Null if the player has none.
std::shared_ptr<MonsterData> EaterOf(const std::map<std::string, std::string>& customData, const UserData& player);
