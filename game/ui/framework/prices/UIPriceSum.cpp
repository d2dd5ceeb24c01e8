#include "game/ui/framework/prices/UIPriceSum.h"

#include "engine/base/Format.h"
#include "game/data/GameIcons.h"

void UIPriceSum::Show(std::string_view currency, int price) {
  int balance = m_userData->Balance(currency);
  auto show = [&](Label& amount, int number, bool isThere) {
    amount.SetText(FormatNumber(number, "#,0", ' '));
    amount.object->parent()->SetActive(isThere);
    amount.object->parent()->Find("Icon")->Get<Image>()->SetSprite(GetIconForCurrency(currency));
  };
  show(*have, balance, price > 0);
  show(*cost, price, price > 0);
  show(*left, balance - price, price > 0 && price <= balance);
  show(*missing, price - balance, price > balance);
}
