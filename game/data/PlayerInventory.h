#pragma once
// The player's items: monsters, chests, eggs, skins, clothes, tickets.
#include "game/data/PlayerRecords.h"
#include "game/data/UserData.h"

/// Replaces all of them by those of the backend. Items that can't be understood are left out, with a line in the log.
void ParseInventory(UserData& userData, const std::vector<ItemInstanceData>& items, const PlayerRecords& readOnly);

/// None for an unknown race.
std::shared_ptr<MonsterData> ParseMonster(const ItemInstanceData& item,
                                          const std::vector<SkinGeneratedChromas>& generatedChromas);

// What is won or bought.

/// None for an unknown chest.
std::shared_ptr<ChestData> AddChest(UserData& userData, const ItemInstanceData& item);
/// Begins to hatch at once when no other does. None for an unknown egg.
std::shared_ptr<EggData> AddEgg(UserData& userData, const ItemInstanceData& item);
void AddSkin(UserData& userData, const ItemInstanceData& item);
/// What monsters that are still owned have got, by UID.
std::map<std::string, int> AddCandy(UserData& userData, const std::map<std::string, int>& candy);
/// The ids of the garments that the catalog knows.
std::vector<std::string> AddClothes(UserData& userData, const std::vector<ItemInstanceData>& clothes);
