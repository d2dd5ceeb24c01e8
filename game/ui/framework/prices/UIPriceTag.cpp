#include "game/ui/framework/prices/UIPriceTag.h"

#include "engine/assets/AssetStore.h"
#include "engine/base/Format.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void UIPriceTag::OnCreate() {
  m_userData->OnVirtualCurrencyChangedEvent.Connect(this, [this](UserData::CurrencyType, int) { Judge(); });
}

void UIPriceTag::Show(std::string_view currency, int newPrice, int formerPrice) {
  Say(newPrice == 0 ? GetLocalizedValue("free") : FormatNumber(newPrice, "#,0", ' '), newPrice == 0 ? "gold" : "green");
  m_currency = currency;
  m_price = newPrice;
  icon->object->SetActive(newPrice > 0);
  icon->SetSprite(GetIconForCurrency(currency));
  before->object->SetActive(formerPrice > newPrice);
  before->SetText(FormatNumber(formerPrice, "#,0", ' '));
  Judge();
}

void UIPriceTag::Say(std::string text, std::string_view colour) {
  m_price = 0;
  price->SetText(text);
  icon->object->SetActive(false);
  before->object->SetActive(false);
  SetPlate(colour);
}

bool UIPriceTag::CanPay() const {
  if (Missing() == 0) return true;
  m_facade->OpenTooExpensivePopup(m_currency, m_price);
  return false;
}

void UIPriceTag::Judge() {
  if (m_price > 0) SetPlate(Missing() ? "dark" : "green");
}

void UIPriceTag::SetPlate(std::string_view colour) {
  object->Get<Image>()->SetSprite(Assets().Now<Sprite>("panels/pill_" + std::string(colour)));
}
