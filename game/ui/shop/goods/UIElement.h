#pragma once
#include "engine/ui/Canvas.h"
#include "game/base/AudioManager.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IPhoneStore.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/widgets/UITimeLeft.h"
#include "game/ui/shop/MonsterMallScreenController.h"

/// Base of all tiles in the mall. The whole tile is a button. If something can't be bought, a tap says why.
class UIElement : public Component, public HandlesClick {
 public:
  enum class State { ForSale, Paying, Claimed, Owned, NotNeeded, StoreNotReady };
  State state() const { return m_state; }
  void OnPointerClick(const PointerEvent& event) override;
  /// In the popup that confirms a purchase, the tile can't be tapped.
  void SetClickEnabled(bool enabled) { m_isClickable = enabled; }

 protected:
  void OnCreate() override;
  /// Computes the present state. This is called again whenever the player's data or the store changes.
  virtual State Judge() const = 0;
  /// Gives the state of something that costs real money.
  State JudgeStore(bool needsTicket, int hundredths) const;
  virtual void Buy() = 0;
  virtual void Refresh() { Show(Judge()); }
  /// Is called again while it is for sale, as the price's text may have changed.
  virtual void ShowPrice() = 0;
  /// Gives when this or its whole stall disappears, whichever is earlier. `DateTime::min` means never.
  DateTime EndOfSale(const Element& goods) const;
  Task<> VanishAt(DateTime end);
  /// Shows a price in real money, in the store's own words.
  void ShowStorePrice(std::string_view productId, int hundredths);
  /// Shows the price of the ticket that pays for this. If the player already has such a ticket, it says so instead.
  void ShowTicketPrice(int hundredths);
  /// Ends each purchase, even if it has failed.
  void OnBuyRequestProcessed(bool success);
  virtual void OnBought() = 0;
  /// Reports the purchase to analytics.
  void Tell(std::string name, std::vector<ShopPurchaseEventArgs::Product> products, std::string_view currency, float cost) const;
  Task<> Pay(Task<ShopServicePurchaseResult> purchase);

  Ref<UIPriceTag> price;
  Ref<UITimeLeft> time;
  Ref<UserData> m_userData;
  Ref<MonsterMallScreenController> m_mall;
  Ref<IPhoneStore> m_store;  // empty in menus where nothing costs real money
  Ref<AudioManager> m_audio;

 private:
  void Show(State state);
  Ref<Object> claimed;  // covers a tile that can't be bought any more, and says why
  Ref<Object> busy;
  std::optional<StoreProduct> m_inStore;
  State m_state = State::ForSale;
  bool m_isClickable = true;
  COMPONENT(UIElement, Component, FIELDS(price, time, claimed, busy) INJECTED(m_userData, m_mall, m_store, m_audio))
};
