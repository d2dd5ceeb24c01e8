#include "game/ui/framework/widgets/UIPriceTag.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Format.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
struct Money {
  std::string_view currency;
  const char* icon;
  int tag;  // among the pictures in texts
  int (UserData::*balance)() const;
};
constexpr Money kinds[] = {{"GC", "ui_icons/coin", 1, &UserData::Gold},
                           {"GS", "ui_icons/gem", 0, &UserData::Gems},
                           {"RS", "ui_icons/rainbow_stone", 3, &UserData::RainbowStones}};

const Money& MoneyOf(std::string_view currency) {
  auto found = std::ranges::find(kinds, currency, &Money::currency);
  return found == std::end(kinds) ? kinds[1] : *found;
}
}  // namespace

void UIPriceTag::OnCreate() {
  m_userData->OnVirtualCurrencyChangedEvent.Connect(this, [this](UserData::CurrencyType, int) { Judge(); });
}

void UIPriceTag::Show(std::string_view currency, int newPrice, int formerPrice) {
  Say(newPrice == 0 ? GetLocalizedValue("free") : FormatNumber(newPrice, "#,0", ' '), newPrice == 0 ? "gold" : "green");
  m_currency = currency;
  m_price = newPrice;
  icon->object->SetActive(newPrice > 0);
  icon->SetSprite(Assets().Now<Sprite>(MoneyOf(currency).icon));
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

int UIPriceTag::Missing() const { return std::max(0, m_price - (m_userData.Get()->*MoneyOf(m_currency).balance)()); }

bool UIPriceTag::CanPay() const {
  if (Missing() == 0) return true;
  AudioManager::Instance().PlayOneShot("NotEnoughGoldGems");
  UISystem::ShowToast(FormatText("{0} {1} <sprite=\"ui_icons\" index={2}>", GetLocalizedValue("mall_missing"),
                                 FormatNumber(Missing(), "#,0", ' '), MoneyOf(m_currency).tag));
  return false;
}

void UIPriceTag::Judge() {
  if (m_price > 0) SetPlate(Missing() ? "dark" : "green");
}

void UIPriceTag::SetPlate(std::string_view colour) {
  object->Get<Image>()->SetSprite(Assets().Now<Sprite>("panels/pill_" + std::string(colour)));
}
