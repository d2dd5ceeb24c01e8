#pragma once
#include <algorithm>

#include "game/base/DataKeys.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"

/// All names of one currency.
struct CurrencyNames {
  const char* code;                         // for the backend, the catalog and prices
  UserData::CurrencyType type;              // for the player's balances
  PlayerDataChangedEvent::DataType reward;  // for the effects of rewards
  const char* icon;                         // the icon's address
  const char* picture;                      // the address of a large picture, as the icon would be blurred at that size
  const char* name;                         // the key of its name
  const char* tooExpensive;                 // the key of the text for a player who hasn't enough
};

/// The trainer's shops only use the first two, as their `Currency`. Real money isn't in this list, as it only has a code:
/// PlayfabKeys::CURRENCY_NAME_REAL_MONEY.
inline constexpr CurrencyNames currencies[] = {
    {PlayfabKeys::CURRENCY_NAME_GOLD, UserData::CurrencyType::GOLD, PlayerDataChangedEvent::DataType::GOLD, "ui_icons/coin",
     "ShopBundles/gold/Bundle_4", "currency_name_gold", "not_enough_gold"},
    {PlayfabKeys::CURRENCY_NAME_GEMS, UserData::CurrencyType::GEMS, PlayerDataChangedEvent::DataType::GEMS, "ui_icons/gem",
     "ShopBundles/gems/Bundle_9", "currency_name_gems", "not_enough_gems"},
    {PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, UserData::CurrencyType::RAINBOW_STONES,
     PlayerDataChangedEvent::DataType::RAINBOW_STONES, "ui_icons/rainbow_stone", "ShopBundles/stones/Bundle_7",
     "currency_name_rainbowStones", "not_enough_stones"},
};

constexpr const CurrencyNames& NamesOf(UserData::CurrencyType type) { return currencies[size_t(type)]; }
constexpr const CurrencyNames& NamesOf(Currency inTrainerShops) { return currencies[size_t(inTrainerShops)]; }
/// Null for real money, and for things without a price.
constexpr const CurrencyNames* FindCurrency(std::string_view code) {
  auto found = std::ranges::find(currencies, code, &CurrencyNames::code);
  return found == std::end(currencies) ? nullptr : found;
}
/// Null if the reward isn't a currency.
constexpr const CurrencyNames* FindCurrency(PlayerDataChangedEvent::DataType reward) {
  auto found = std::ranges::find(currencies, reward, &CurrencyNames::reward);
  return found == std::end(currencies) ? nullptr : found;
}
