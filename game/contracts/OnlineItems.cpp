#include "game/contracts/OnlineItems.h"

#include <algorithm>
#include <array>

#include "engine/base/Find.h"
#include "game/base/DataKeys.h"

namespace {
uint32_t AmountOf(const std::map<std::string, uint32_t>& amounts, const std::string& currencyCode) {
  return ValueOr(amounts, currencyCode);
}
}  // namespace

bool ItemDefinition::IsFree() const {
  static constexpr std::array currencies = {PlayfabKeys::CURRENCY_NAME_GOLD, PlayfabKeys::CURRENCY_NAME_GEMS,
                                            PlayfabKeys::CURRENCY_NAME_REAL_MONEY};
  return std::ranges::all_of(currencies, [&](auto code) { return PriceIn(code) == 0; });
}

uint32_t ItemDefinition::PriceIn(const std::string& currencyCode) const { return AmountOf(VirtualCurrencyPrices, currencyCode); }

uint32_t ItemDefinition::GetBundledCurrency(const std::string& currencyCode) const {
  return Bundle ? AmountOf(Bundle->BundledVirtualCurrencies, currencyCode) : 0;
}
