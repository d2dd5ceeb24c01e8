#pragma once
// The player's items: monsters, chests, eggs, skins, clothes and tickets.
#include "game/data/PlayerRecords.h"
#include "game/data/UserData.h"

/// Replaces all items with those of the backend. Items that can't be read are left out, and the log reports them.
void ParseInventory(UserData& userData, const std::vector<ItemInstanceData>& items, const PlayerRecords& readOnly);

/// Null if the race is unknown.
std::shared_ptr<MonsterData> ParseMonster(const ItemInstanceData& item,
                                          const std::vector<SkinGeneratedChromas>& generatedChromas);

// These add what the player has won or bought.

/// Null if the chest is unknown.
std::shared_ptr<ChestData> AddChest(UserData& userData, const ItemInstanceData& item);
/// If no other egg is hatching, this one begins. Null if the egg is unknown.
std::shared_ptr<EggData> AddEgg(UserData& userData, const ItemInstanceData& item);
void AddSkin(UserData& userData, const ItemInstanceData& item);
/// Adds candy by the monsters' UIDs, and gives the part that went to monsters which the player still has.
std::map<std::string, int> AddCandy(UserData& userData, const std::map<std::string, int>& candy);
/// Gives the ids of those garments that the catalog has.
std::vector<std::string> AddClothes(UserData& userData, const std::vector<ItemInstanceData>& clothes);
