#pragma once
#include "engine/ui/Canvas.h"
#include "game/base/AudioManager.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IPhoneStore.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/widgets/UITimeLeft.h"
#include "game/ui/shop/MonsterMallScreenController.h"

/// Whatever is for sale in the mall. All of it is the button; a tap that can't buy says why.
class UIElement : public Component, public HandlesClick {
 public:
  enum class State { ForSale, Paying, Claimed, Owned, NotNeeded, StoreNotReady };
  State state() const { return m_state; }
  void OnPointerClick(const PointerEvent& event) override;
  /// For one that only shows what is being bought.
  void SetClickEnabled(bool enabled) { m_isClickable = enabled; }

 protected:
  void OnCreate() override;
  /// How it stands now; asked again whenever the player's data or the store changes.
  virtual State Judge() const = 0;
  /// Of what costs real money.
  State JudgeStore(bool needsTicket, int hundredths) const;
  virtual void Buy() = 0;
  virtual void Refresh() { Show(Judge()); }
  /// Asked while it is for sale: what was paid for or became known since may have changed it.
  virtual void ShowPrice() = 0;
  /// With its stall, unless it goes earlier. The smallest date: never.
  DateTime EndOfSale(const Element& goods) const;
  Task<> VanishAt(DateTime end);
  /// In real money, in the store's own words.
  void ShowStorePrice(std::string_view productId, int hundredths);
  /// For what is paid with a ticket of the store. One that was bought and never used is offered first.
  void ShowTicketPrice(int hundredths);
  /// Ends every purchase, however it went.
  void OnBuyRequestProcessed(bool success);
  virtual void OnBought() = 0;
  /// Tells whoever counts what is bought.
  void Tell(std::string name, std::vector<ShopPurchaseEventArgs::Product> products, std::string_view currency, float cost) const;
  Task<> Pay(Task<ShopServicePurchaseResult> purchase);

  Ref<UIPriceTag> price;
  Ref<UITimeLeft> time;
  Ref<UserData> m_userData;
  Ref<MonsterMallScreenController> m_mall;
  Ref<IPhoneStore> m_store;  // none where nothing costs real money
  Ref<AudioManager> m_audio;

 private:
  void Show(State state);
  Ref<Object> claimed;  // lies over what can't be bought any more, with a word
  Ref<Object> busy;
  std::optional<StoreProduct> m_inStore;
  State m_state = State::ForSale;
  bool m_isClickable = true;
  COMPONENT(UIElement, Component, FIELDS(price, time, claimed, busy) INJECTED(m_userData, m_mall, m_store, m_audio))
};
