#include "game/ui/trainer/ShoppingCartPopup/ShoppingCartView.h"

#include "game/data/Currencies.h"
#include "game/data/LocalizationManager.h"
#include "game/data/TrainerItems.h"

Task<> ShoppingCartView::OnOpen() {
  productListPanel->SetCellData(m_shoppingCart->GetProducts());
  m_shoppingCart->ProductStateChangedEvent.Connect(this, [this](ShoppingCart::Entry) { Show(); });
  buyButtonLoadingEffect->SetActive(false);
  buyButtonLabel->SetActive(true);
  Show();
  return DoneTask();
}

void ShoppingCartView::OnClose() {
  if (m_shoppingCart) m_shoppingCart->ProductStateChangedEvent.Disconnect(this);
}

void ShoppingCartView::Show() {
  ShowTotal(*m_shoppingCart, *gold, *gems);
  buyButton->SetInteractable(std::ranges::any_of(m_shoppingCart->GetProducts(), [](auto& entry) { return entry->Confirmed; }));
}

Task<> ShoppingCartView::Buy() {
  if (!gold->CanPay() || !gems->CanPay()) co_return;
  buyButton->SetInteractable(false);
  buyButtonLoadingEffect->SetActive(true);
  buyButtonLabel->SetActive(false);
  Task<bool> buying = m_shop->ConfirmPurchase();
  Task<> over = All(buying);
  co_await m_blocking->BlockUserInteractionWhile(key(), over, [](std::exception_ptr) {});
  TriggerClose();
}

void ShoppingCartProductView::UpdateContent(const ShoppingCart::Entry& entry) {
  m_entry = entry;
  object->name = entry->Product->Id;
  itemNameText->SetText(GetLocalizedValue(entry->Product->GetLocalizableName()));
  const Price& cost = entry->GetChosenPrice();
  price->Show(NamesOf(cost.Currency).code, int(cost.Amount));
  ShowWhenLoaded(thumbnail, GetThumbnailForProduct(entry->Product)).Forget();
  toggle->Show(entry->Confirmed);
}

void ShoppingCartProductView::Confirm(bool on) { m_shoppingCart->SetProductConfirmationStatus(m_entry, on); }
