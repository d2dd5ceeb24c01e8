#include "game/ui/trainer/SampleCart.h"

#include "engine/objects/World.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

Task<> SampleCart::OnOpen() {
  list->SetCellData(m_cart->GetProducts());
  m_cart->ProductStateChangedEvent.Connect(this, [this](ShoppingCart::Entry) { ShowTotal(); });
  ShowTotal();
  busy->SetActive(false);
  caption->SetActive(true);
  return DoneTask();
}

void SampleCart::ShowTotal() {
  TotalPrice total = m_cart->GetTotalPrice();
  sum->SetText(TextOf(total, *m_userData));
  bool hasEnough = int(total[Currency::GOLD]) <= m_userData->Gold() && int(total[Currency::GEMS]) <= m_userData->Gems();
  buy->SetInteractable(hasEnough && total.begin() != total.end());
}

Task<> SampleCart::Pay() {
  buy->SetInteractable(false);
  busy->SetActive(true);
  caption->SetActive(false);
  Wait answer = Seconds(1.5);
  co_await answer;
  TriggerClose();
  if (SampleDressingRoom* shop = world().First<SampleDressingRoom>()) shop->Celebrate();
}

void SampleCartRow::UpdateContent(const ShoppingCart::Entry& entry) {
  m_entry = entry;
  object->name = entry->Product->Id;
  name->SetText(GetLocalizedValue(entry->Product->GetLocalizableName()));
  const Price& cost = entry->GetChosenPrice();
  price->SetText(std::to_string(cost.Amount));
  icon->SetSprite(Assets().Now<Sprite>(cost.Currency == Currency::GOLD ? "ui_icons/coin" : "ui_icons/gem"));
  ShowWhenLoaded(picture, GetThumbnailForClothing(entry->Product->Id)).Forget();
  tick->Show(entry->Confirmed);
}

void SampleCartRow::Confirm(bool on) { m_cart->SetProductConfirmationStatus(m_entry, on); }
