#pragma once
#include <algorithm>

#include "game/contracts/IRewardEventQueue.h"
#include "game/data/UserData.h"
#include "game/records/player/PlayfabKeys.h"

/// All that one currency is called.
struct CurrencyNames {
  const char* code;                         // at the backend, in the catalog and on price tags
  UserData::CurrencyType type;              // among the player's balances
  PlayerDataChangedEvent::DataType reward;  // in the effects of rewards
  const char* icon;                         // its address
  const char* name;                         // the texts' keys: this one…
  const char* tooExpensive;                 // … and what a player without enough of it reads
};

/// The trainer's shops know only the first two, as their `Currency`. Real money isn't among the player's balances: it has nothing
/// but a code, PlayfabKeys::CURRENCY_NAME_REAL_MONEY.
inline constexpr CurrencyNames currencies[] = {
    {PlayfabKeys::CURRENCY_NAME_GOLD, UserData::CurrencyType::GOLD, PlayerDataChangedEvent::DataType::GOLD, "ui_icons/coin",
     "currency_name_gold", "not_enough_gold"},
    {PlayfabKeys::CURRENCY_NAME_GEMS, UserData::CurrencyType::GEMS, PlayerDataChangedEvent::DataType::GEMS, "ui_icons/gem",
     "currency_name_gems", "not_enough_gems"},
    {PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, UserData::CurrencyType::RAINBOW_STONES,
     PlayerDataChangedEvent::DataType::RAINBOW_STONES, "ui_icons/rainbow_stone", "currency_name_rainbowStones",
     "not_enough_stones"},
};

constexpr const CurrencyNames& NamesOf(UserData::CurrencyType type) { return currencies[size_t(type)]; }
constexpr const CurrencyNames& NamesOf(Currency inTrainerShops) { return currencies[size_t(inTrainerShops)]; }
/// None for real money and for what is free.
constexpr const CurrencyNames* FindCurrency(std::string_view code) {
  auto found = std::ranges::find(currencies, code, &CurrencyNames::code);
  return found == std::end(currencies) ? nullptr : found;
}
/// None for rewards that are no currency.
constexpr const CurrencyNames* FindCurrency(PlayerDataChangedEvent::DataType reward) {
  auto found = std::ranges::find(currencies, reward, &CurrencyNames::reward);
  return found == std::end(currencies) ? nullptr : found;
}
