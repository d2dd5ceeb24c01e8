#pragma once
#include "game/data/GameIcons.h"
#include "game/data/UserData.h"
#include "game/records/shop/Shop.h"

/// The name and the picture of something that the mall sells.
struct GoodsLook {
  std::string name;           // empty if the server sends its own picture
  Icon picture;               // may still be loading
  std::string card = "blue";  // the colour of panels/card, which depends on the kind of goods
  std::string kind = "";      // such as "Gold"; only if the name is just an amount
  /// Gives the race that shows the skin. If possible, it is one of which the player has a monster.
  static std::string RaceFor(const FamilySkinDef& skin, const UserData& player);
};
GoodsLook LookOfGoods(const ShopItem& entry, const UserData& player);

/// Gives the definition of the chest that is sold. Null if it isn't a chest.
const ChestDef* ChestForSale(const ShopItem& entry);
/// Whether the player already has it, and can't buy it twice.
bool IsOwned(const ShopItem& entry, const UserData& player);
