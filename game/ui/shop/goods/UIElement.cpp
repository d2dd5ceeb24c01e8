#include "game/ui/shop/goods/UIElement.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Waits.h"
#include "engine/objects/World.h"
#include "engine/ui/controls/Button.h"
#include "game/base/AudioManager.h"
#include "game/base/DataKeys.h"
#include "game/base/DateTimeHelper.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/ShopElements.h"
#include "game/ui/shop/MonsterMallScreen/UIContainer.h"
#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"

void UIElement::OnCreate() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] {
    if (m_isClickable && m_state != State::Paying) Refresh();
  });
  if (m_store) m_store->initialized.Connect(this, [this] { Refresh(); });
}

DateTime UIElement::EndOfSale(const Element& goods) const {
  auto* stall = object->Above<UIContainer>();
  DateTime own = EndOf(goods), all = stall ? stall->end() : DateTime::min;
  return own == DateTime::min || (all != DateTime::min && all < own) ? all : own;
}

Task<> UIElement::VanishAt(DateTime end) {
  if (time) time->Until(end);
  if (end == DateTime::min) co_return;
  bool wasThere = DateTimeHelper::UtcNow() < end;
  while (DateTimeHelper::UtcNow() < end) co_await RealSeconds(1);
  if (auto* stall = object->Above<UIContainer>(); stall && wasThere) stall->KeepPlaces();
  object->SetActive(false);
}

void UIElement::OnPointerClick(const PointerEvent&) {
  static const std::map<State, const char*> reasons{{State::Claimed, "mall_claimed_hint"},
                                                    {State::Owned, "mall_owned_hint"},
                                                    {State::NotNeeded, "mall_not_needed_hint"},
                                                    {State::StoreNotReady, "IAP_not_ready"}};
  if (!m_isClickable || m_state == State::Paying) return;
  if (auto reason = reasons.find(m_state); reason != reasons.end()) return UISystem::ShowToast(GetLocalizedValue(reason->second));
  Buy();
}

UIElement::State UIElement::JudgeStore(bool needsTicket, int hundredths) const {
  bool isReady = !m_store || m_store->IsInitialized();
  return isReady && (!needsTicket || TicketFor(hundredths)) ? State::ForSale : State::StoreNotReady;
}

void UIElement::Show(State state) {
  bool isNew = m_state != state;
  m_state = state;
  bool isOver = state == State::Claimed || state == State::Owned || state == State::NotNeeded;
  claimed->SetActive(isOver);
  busy->SetActive(state == State::Paying);
  object->Get<Button>()->SetInteractable(state != State::StoreNotReady);
  static const std::map<State, const char*> words{
      {State::Claimed, "Claimed"}, {State::Owned, "mall_owned"}, {State::NotNeeded, "mall_not_needed"}};
  isOver ? price->Say(GetLocalizedValue(words.at(state)), "dark") : ShowPrice();
  if (isOver && isNew && object->Get<Animator>()) object->Get<Animator>()->Play("Sold");
}

void UIElement::ShowTicketPrice(int hundredths) {
  const ItemDefinition* ticket = TicketFor(hundredths);
  if (!ticket) LogError("[UIOffer - BuyRMItem] - RM ticket def not found in catalog for price: {}", hundredths);
  std::string id = ticket ? ticket->ItemId : "";
  bool isPaid = std::ranges::any_of(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, id); });
  ShowStorePrice(id, hundredths);
  if (isPaid) price->Say(GetLocalizedValue("mall_paid"), "blue");
}

void UIElement::ShowStorePrice(std::string_view productId, int hundredths) {
  m_inStore = m_store ? m_store->Product(ToLower(productId)) : std::nullopt;
  price->Say(m_inStore ? m_inStore->priceText : FormatText("{0}.{1:00} $", hundredths / 100, hundredths % 100));
}

void UIElement::Tell(std::string name, std::vector<ShopPurchaseEventArgs::Product> products, std::string_view currency,
                     float cost) const {
  ShopPurchaseEventArgs bought;
  bought.ShopId = "MonsterMall";
  bought.ProductId = name.empty() && !products.empty() ? products[0].ProductId : std::move(name);
  bought.Products = std::move(products);
  if (currency == PlayfabKeys::CURRENCY_NAME_GOLD) bought.GoldPrice = uint32_t(std::nearbyint(cost));
  if (currency == PlayfabKeys::CURRENCY_NAME_GEMS) bought.GemsPrice = uint32_t(std::nearbyint(cost));
  if (currency == PlayfabKeys::CURRENCY_NAME_REAL_MONEY && m_inStore) {
    bought.RmPrice = double(m_inStore->price) / 100;
    bought.RmPriceIsoCurrencyCode = m_inStore->isoCurrency;
  }
  AnalyticsEvents().ShopPurchase(bought);
}

Task<> UIElement::Pay(Task<ShopServicePurchaseResult> purchase) {
  Show(State::Paying);
  object->Above<UIShopScreen_new>()->DisableUserInput();
  double limit = Time().real + longestWait;
  co_await Until([purchase, limit] { return purchase.Done() || Time().real >= limit; });
  if (!purchase.Done()) {  // the phone's store, the receipt and the mall may all be slow
    UISystem::ShowToast(GetLocalizedValue("mall_busy"));
    object->Above<UIShopScreen_new>()->EnableUserInput();
  }
  ShopServicePurchaseResult result = co_await purchase;
  OnBuyRequestProcessed(result.Success);
}

void UIElement::OnBuyRequestProcessed(bool success) {
  auto* screen = object->Above<UIShopScreen_new>();
  screen->EnableUserInput();
  if (!success) return Refresh();
  bool isTreasure = m_inStore.has_value();  // it was paid with real money
  OnBought();
  Refresh();
  screen->Celebrate(*object, isTreasure ? "BoughtTreasure" : "FashionShopPurchase");
  constexpr float stampSeconds = 0.16f;  // by then the stamp's animation has reached the tile
  if (m_state == State::Claimed) world().After(*object, stampSeconds, [this] { m_audio->PlayOneShot("Stamped"); });
}
