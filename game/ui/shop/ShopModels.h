#pragma once
// The data that the mall's popups read when they open. Write it before you open one.
#include <functional>

#include "game/contracts/IMonsterMallService.h"

/// Something that costs gold or gems, and that the player still has to confirm.
struct MallQuestion {
  IMonsterMallService::CustomData request;
  std::string name;  // of everything together
  std::string currency;
  int price = 0;
  std::vector<std::shared_ptr<ShopItem>> items;
  DateTime end;                        // `DateTime::min` if there is no end
  Ref<Object> instigator;              // the tile that the player has pressed
  std::function<void(bool)> callback;  // says whether it was bought; isn't called if the player cancels
};
struct ShopConfirmationModel : Owner {
  MallQuestion question;
};

struct ShopInformationModel : Owner {
  std::shared_ptr<ShopItem> item;
};
