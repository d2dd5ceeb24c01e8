#pragma once
// The player's monsters as the backend keeps them: an item each, and what it has become stands on that item.
#include "game/records/monsters/MonsterData.h"
#include "game/records/skins/SkinDefs.h"
#include "localworld/functions/Functions.h"

/// The monster that a request names, with its item.
struct LocalMonster {
  ItemInstanceData* item = nullptr;
  std::shared_ptr<MonsterData> data;  // with all that it has learned, and its candy
  explicit operator bool() const { return data != nullptr; }
};
/// None when the player has no such monster.
LocalMonster MonsterIn(const FunctionCall& call);

/// Those that cost nothing belong to everybody.
bool OwnsSkin(const LocalPlayer& player, const FamilySkinDef& skin);
/// False, and nothing is taken, when the player has less.
bool Charge(LocalPlayer& player, const char* currency, int price);

/// What such a function answers.
Json Granted(std::string message = "");
Json Refused(const char* reason);
