#include "game/contracts/OnlineItems.h"

#include <algorithm>
#include <array>

#include "game/records/player/PlayfabKeys.h"

namespace {
uint32_t AmountOf(const std::map<std::string, uint32_t>& amounts, const std::string& currencyCode) {
  auto entry = amounts.find(currencyCode);
  return entry == amounts.end() ? 0 : entry->second;
}
}  // namespace

bool ItemDefinition::IsFree() const {
  static constexpr std::array currencies = {PlayfabKeys::CURRENCY_NAME_GOLD, PlayfabKeys::CURRENCY_NAME_GEMS,
                                            PlayfabKeys::CURRENCY_NAME_REAL_MONEY};
  return std::ranges::all_of(currencies, [&](auto code) { return AmountOf(VirtualCurrencyPrices, code) == 0; });
}

uint32_t ItemDefinition::GetBundledCurrency(const std::string& currencyCode) const {
  return Bundle ? AmountOf(Bundle->BundledVirtualCurrencies, currencyCode) : 0;
}
