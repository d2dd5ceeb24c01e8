#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/UserData.h"

/// What the player has, what something costs, and what will be left or is missing, on a shared/PriceSum.
class UIPriceSum : public Component {
 public:
  /// `currency` by its code. Nothing shows for what is free.
  void Show(std::string_view currency, int price);

 private:
  Ref<Label> have, cost, left, missing;
  Ref<UserData> m_userData;
  COMPONENT(UIPriceSum, Component, FIELDS(have, cost, left, missing) INJECTED(m_userData))
};
