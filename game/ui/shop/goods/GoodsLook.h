#pragma once
#include "game/data/GameIcons.h"
#include "game/data/UserData.h"
#include "game/records/shop/Shop.h"

/// What an entry of the mall is called and what it looks like.
struct GoodsLook {
  std::string name;           // none where the server sends a picture of its own
  Icon picture;               // may still be loading
  std::string card = "blue";  // the colour of panels/card, by the kind of goods
  std::string kind = "";      // "Gold", where the name is only an amount
  /// The race that a skin is shown on: one that the player has, if it fits any.
  static std::string RaceFor(const FamilySkinDef& skin, const UserData& player);
};
GoodsLook LookOfGoods(const ShopItem& entry, const UserData& player);

/// The definition of a chest that is for sale, or none.
const ChestDef* ChestForSale(const ShopItem& entry);
/// The player has it already, and once is enough.
bool IsOwned(const ShopItem& entry, const UserData& player);
