#include "game/ui/shop/goods/UIElement.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/controls/Button.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"

void UIElement::OnCreate() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Refresh(); });
  if (m_store) m_store->initialized.Connect(this, [this] { Refresh(); });
  if (time) time->ended.Connect(this, [this] { object->SetActive(false); });
}

void UIElement::OnPointerClick(const PointerEvent&) {
  static const std::map<State, const char*> reasons{
      {State::Claimed, "mall_claimed_hint"}, {State::Owned, "mall_owned_hint"}, {State::StoreNotReady, "IAP_not_ready"}};
  if (!m_isClickable || m_state == State::Paying) return;
  if (auto reason = reasons.find(m_state); reason != reasons.end()) return UISystem::ShowToast(GetLocalizedValue(reason->second));
  Buy();
}

void UIElement::Show(State state) {
  bool isNew = m_state != state;
  m_state = state;
  bool isOver = state == State::Claimed || state == State::Owned;
  claimed->SetActive(isOver);
  busy->SetActive(state == State::Paying);
  object->Get<Button>()->SetInteractable(state != State::StoreNotReady);
  if (isOver) price->Say(GetLocalizedValue(state == State::Claimed ? "Claimed" : "Unavailable"), "dark");
  if (isOver && isNew && object->Get<Animator>()) object->Get<Animator>()->Play("Sold");
}

namespace {
std::string TicketFor(int hundredths) {
  for (const ItemDefinition& item : GameDataManager::Instance().LegacyCatalog)
    if (auto cost = item.VirtualCurrencyPrices.find("RM");
        item.ItemClass == "Ticket" && cost != item.VirtualCurrencyPrices.end() && int(cost->second) == hundredths)
      return item.ItemId;
  LogError("no ticket costs {}", hundredths);
  return {};
}
}  // namespace

void UIElement::ShowTicketPrice(int hundredths) {
  std::string ticket = TicketFor(hundredths);
  bool isPaid = std::ranges::any_of(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, ticket); });
  if (isPaid) return price->Say(GetLocalizedValue("mall_paid"), "blue");
  ShowStorePrice(ticket, hundredths);
}

void UIElement::ShowStorePrice(std::string_view productId, int hundredths) {
  std::optional<StoreProduct> product = m_store ? m_store->Product(ToLower(productId)) : std::nullopt;
  price->Say(product ? product->priceText : FormatText("{0}.{1:00} $", hundredths / 100, hundredths % 100));
}

Task<> UIElement::Pay(Task<ShopServicePurchaseResult> purchase) {
  Show(State::Paying);
  object->Above<UIShopScreen_new>()->DisableUserInput();
  ShopServicePurchaseResult result = co_await purchase;
  OnBuyRequestProcessed(result.Success);
}

void UIElement::OnBuyRequestProcessed(bool success) {
  auto* screen = object->Above<UIShopScreen_new>();
  screen->EnableUserInput();
  if (!success) return Refresh();
  OnBought();
  Refresh();
  screen->Celebrate(*object);
}
