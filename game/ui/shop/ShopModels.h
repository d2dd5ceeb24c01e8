#pragma once
// What the mall's screens read when they open. Whoever opens one writes it first.
#include <functional>

#include "game/contracts/IMonsterMallService.h"

/// A purchase for gold or gems that the player has still to confirm.
struct MallQuestion {
  IMonsterMallService::CustomData request;
  std::string name;  // of the whole
  std::string currency;
  int price = 0;
  std::vector<std::shared_ptr<ShopItem>> items;
  DateTime end;                        // the smallest date: for good
  Ref<Object> instigator;              // the tile
  std::function<void(bool)> callback;  // whether it was bought; not called when the player changes their mind
};
struct ShopConfirmationModel : Owner {
  MallQuestion question;
};

struct ShopInformationModel : Owner {
  std::shared_ptr<ShopItem> item;
};
