#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// Shows what the player has, what something costs, and what remains or is missing. Its template is shared/PriceSum.
class UIPriceSum : public Component {
 public:
  /// `currency` is a code of Currencies.h. If the price is 0, nothing is shown.
  void Show(std::string_view currency, int price);

 private:
  Ref<Label> have, cost, left, missing;
  Ref<UserData> m_userData;
  COMPONENT(UIPriceSum, Component, FIELDS(have, cost, left, missing) INJECTED(m_userData))
};
