#pragma once
// The player's monsters on the backend. Each is an item, and the item has all that has changed since.
#include "game/records/monsters/MonsterData.h"
#include "game/records/skins/SkinDefs.h"
#include "localworld/functions/Functions.h"

/// The monster that a request names, and its item.
struct LocalMonster {
  ItemInstanceData* item = nullptr;
  std::shared_ptr<MonsterData> data;  // it includes its skills and its candy
  explicit operator bool() const { return data != nullptr; }
};
/// Empty if the player has no such monster.
LocalMonster MonsterIn(const FunctionCall& call);

/// Skins without a price belong to everybody.
bool OwnsSkin(const LocalPlayer& player, const FamilySkinDef& skin);
